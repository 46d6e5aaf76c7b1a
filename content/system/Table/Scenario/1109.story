// Rina by radio, about the thieves of lamps.
{
  "kind": "talk",
  "cast": {"Rina": ["Talk_rina", 0]},
  "rows": [
    ["Rina", "They carry the lamps down to the water. Every night one street less."],
    ["Rina", "They don't want to fight. They want to get away with it.", "Curious01"],
    ["Rina", "So don't let them.", "Idle02_nod"]
  ]
}
