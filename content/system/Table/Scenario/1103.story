// Rina by radio, at the station.
{
  "kind": "talk",
  "cast": {"Rina": ["Talk_rina", 0]},
  "rows": [
    ["Rina", "Those are the guards of the station. Nobody has told them that no trains come any more."],
    ["Rina", "They hold the line as they were taught. So come from the side.", "Curious01"],
    ["Rina", "But one of them still tends its lamp, and the others want it dark. Stay with it.", "Idle02_nod"]
  ]
}
