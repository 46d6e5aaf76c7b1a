// Rina by radio, while the second fight begins.
{
  "kind": "talk",
  "cast": {"Rina": ["Talk_rina", 0]},
  "rows": [
    ["Rina", "Can you hear me? Good. Then the radio on the lamp post still works."],
    ["Rina", "What walks about down there were people once. They are slow, and they never come alone.", "Curious01"],
    ["Rina", "Keep your back free. I count from now on.", "Idle02_nod"]
  ]
}
