// Rina by radio, on the roofs, in the morning.
{
  "kind": "talk",
  "cast": {"Rina": ["Talk_rina", 0]},
  "rows": [
    ["Rina", "Good morning. Don't look up."],
    ["Rina", "All right, look up. It was a furnace once. Now it has wings.", "Curious01"],
    ["Rina", "It comes down when it is angry. So make it angry.", "Idle02_nod"]
  ]
}
