// Haru, behind the last level of favour.
{
  "kind": "favour",
  "cast": {"Haru": "Favor/haru", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place dusk 1 wait",
    ["", "In the last sun Haru lies on the roof, her head on her own shadow."],
    "Haru enters LEFT -0.6 0.8 wait",
    ["Haru", "Your shadow gets cold if you stand there. Come here.", "smile"],
    ["Captain", "Shadows get cold?"],
    ["Haru", "They are cut off each evening. I sew them on again.", "serious"],
    {"choose": [
      [["Captain", "Mine, too?"],
       ["Haru", "With the smallest stitches. So that you don't get lost.", "shy"]],
      [["Captain", "Then when do you sleep?"],
       ["Haru", "Now. Hush. You keep watch.", "smile"]]]},
    "place night_dark 1 wait",
    ["", "The sun goes down. Two shadows run into one, and are gone."],
    ["Haru", "Don't worry. I'll part them again in the morning. ...Maybe.", "shy"]
  ]
}
