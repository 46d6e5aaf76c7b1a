// Rina by radio, above the harbour.
{
  "kind": "talk",
  "cast": {"Rina": ["Talk_rina", 0]},
  "rows": [
    ["Rina", "There she is. She sings the second half, and every lamp down here sings with her."],
    ["Rina", "That is the voice that Nadrel told us about. But it isn't her.", "Curious01"],
    ["Rina", "Come back. That is all. Just come back.", "Idle02_nod"]
  ]
}
