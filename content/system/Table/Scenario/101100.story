// Tasha, behind the last level of favour.
{
  "kind": "favour",
  "cast": {"Tasha": "Favor/tasha", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place night_dark 1 wait",
    ["", "A cold wind. Tasha leans on the railing without a coat, and smiles."],
    "Tasha enters LEFT -0.6 0.8 wait",
    ["Tasha", "You call this winter? At home we'd hang out the washing.", "smile"],
    ["Captain", "Do you miss it?"],
    ["Tasha", "When the harbour froze, no ship could leave. Then everybody sat in one kitchen.", "serious"],
    {"choose": [
      [["Captain", "Our kitchen is large, too."],
       ["Tasha", "I know. That's why I haven't left.", "shy"]],
      [["Captain", "I'd like to see that ice."],
       ["Tasha", "I'll take you. Bring two pairs of gloves. Both are for you.", "smile"]]]},
    "place night_lamp 1 wait",
    ["", "She takes off her scarf and winds it around you."],
    ["Tasha", "Now get behind me. I'll take the wind.", "smile"]
  ]
}
