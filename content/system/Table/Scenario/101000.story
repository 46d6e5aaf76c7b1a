// Ophel, behind the last level of favour.
{
  "kind": "favour",
  "cast": {"Ophel": "Favor/ophel", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place night_dark 1 wait",
    ["", "Ophel waves you over without taking her eye off the telescope."],
    "Ophel enters RIGHT 0.6 0.8 wait",
    ["Ophel", "Quick. That star blinks only once in three days.", "smile"],
    ["Captain", "I think that's the lamp on a chimney."],
    ["Ophel", "...Then half of my thesis is about chimneys.", "shy"],
    {"choose": [
      [["Captain", "And the other half?"],
       ["Ophel", "The way you all come home. You're more punctual than the stars.", "smile"]],
      [["Captain", "Let's give the chimney a name."],
       ["Ophel", "\"The Captain.\" It's always on, and it smokes a little.", "smile"]]]},
    "place night_lamp 1 wait",
    ["", "She turns the telescope to the street. A lamp lights up."],
    ["Ophel", "Look, one star more. Tonight I'll enter it under your name.", "shy"]
  ]
}
