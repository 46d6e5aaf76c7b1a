// Rina by radio, in the street, at night.
{
  "kind": "talk",
  "cast": {"Rina": ["Talk_rina", 0]},
  "rows": [
    ["Rina", "I know her. That is Halvi. She went to the harbour before us."],
    ["Rina", "She is humming. Her eyes are open, but nobody is at home.", "Curious01"],
    ["Rina", "Wake her. Gently, if she lets you. She won't.", "Idle02_nod"]
  ]
}
