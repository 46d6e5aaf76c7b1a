// Nadrel, behind the last level of favour.
{
  "kind": "favour",
  "cast": {"Nadrel": "Favor/nadrel", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place dusk 1 wait",
    ["", "The roofs are quiet for the first time in weeks. Beside Nadrel a very large bear is snoring."],
    "Nadrel enters LEFT -0.6 0.8 wait",
    ["Nadrel", "Sit down softly. Whoever wakes him has to sing him back to sleep.", "smile"],
    ["Captain", "Any news of your brother?"],
    ["Nadrel", "Sometimes I hear somebody humming in the alleys. When I get there, nobody ever is.", "serious"],
    {"choose": [
      [["Captain", "Then we'll follow it together next time."],
       ["Nadrel", "...You walk like a wardrobe. Come anyway.", "shy"]],
      [["Captain", "Teach me the tune. I'll hum it, too."],
       ["Nadrel", "It has three notes. You'll miss two of them.", "smile"]]]},
    "place night_lamp 1 wait",
    ["", "They hum, very low. In his dream the bear growls along."],
    ["Nadrel", "...Did you hear that? Somebody down there answered.", "serious"]
  ]
}
