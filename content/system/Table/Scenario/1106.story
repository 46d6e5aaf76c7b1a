// Rina by radio, at the tracks to the harbour.
{
  "kind": "talk",
  "cast": {"Rina": ["Talk_rina", 0]},
  "rows": [
    ["Rina", "The song comes from the harbour. So do the tracks, and something walks on them."],
    ["Rina", "It has four legs and two guns, and it only looks at what it shoots at.", "Curious01"],
    ["Rina", "Stay close to its legs, and you are nowhere.", "Idle02_nod"]
  ]
}
