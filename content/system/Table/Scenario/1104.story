// Rina by radio, on the roofs: the first sign of Nadrel's brother.
{
  "kind": "talk",
  "cast": {"Rina": ["Talk_rina", 0]},
  "rows": [
    ["Rina", "Wait. Hold the radio up for a moment."],
    ["Rina", "There. Somebody hums. One street further, under the lamp.", "Surprised01"],
    ["Rina", "That is Nadrel's brother. He hums when he is afraid. So he is alive. Hurry.", "Idle02_nod"]
  ]
}
