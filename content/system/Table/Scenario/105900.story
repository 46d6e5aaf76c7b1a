// Bram, behind the last level of favour.
{
  "kind": "favour",
  "cast": {"Bram": "Favor/bram", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place dusk 1 wait",
    ["", "Bram stays on the roof when the meeting is over. She is holding two cups of tea."],
    "Bram enters RIGHT 0.6 0.8 wait",
    ["Bram", "You're late.", "serious"],
    ["Captain", "We had no appointment."],
    ["Bram", "And still I made two cups. I'm never wrong.", "smile"],
    {"choose": [
      [["Captain", "Never?"],
       ["Bram", "Once. I said that you wouldn't last. ...I take it back.", "shy"]],
      [["Captain", "Why do you never shout?"],
       ["Bram", "Speak low, and everybody comes a step closer.", "smile"]]]},
    "place night_dark 1 wait",
    ["", "They drink without a word. In the street the lights go out, one by one."],
    ["Bram", "That's all for today. It isn't an order. It's... good night.", "serious"]
  ]
}
