// Veyra on the roof, on the first quiet evening.
{
  "kind": "favour",
  "cast": {"Veyra": "Favor/veyra", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place dusk 1 wait",
    ["", "It is the first quiet evening in months. Veyra has asked you up to the roof."],
    "Veyra enters LEFT -0.6 0.8 wait",
    ["Veyra", "You came. I wasn't sure whether captains ever take an evening off.", "smile"],
    ["Veyra", "Do you know what my clones do when I'm not fighting?", "wonder"],
    ["", "Five of her sit down along the railing. None of them says a word."],
    ["Veyra", "They keep watch. I never told them to. I think they do it so that I can sleep.", "serious"],
    {"choose": [
      [["Captain", "Tonight I'll keep watch."],
       ["Veyra", "You? You fall asleep before the tea is cold. ...Stay anyway.", "smile"]],
      [["Captain", "Then let them sit with us."],
       ["Veyra", "They'd like that. They are bad at talking, but they listen well.", "smile"]]]},
    ["Veyra", "When the lamps went mad, I promised this street that somebody would always go in first.", "serious"],
    ["Veyra", "I never thought about who would be there when I come out again.", "wonder"],
    ["Veyra", "It's you. Every time.", "shy"],
    "place night_lamp 1 wait",
    ["", "Below, a lamp lights up. Nobody reaches for a sword."],
    ["Veyra", "Don't tell Nadrel that I said all this. She'd carve it into the railing.", "smile"]
  ]
}
