// Della, behind the last level of favour.
{
  "kind": "favour",
  "cast": {"Della": "Favor/della", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place dusk 1 wait",
    ["", "Della walks along the old wall of the roof and knocks on each stone."],
    "Della enters RIGHT 0.6 0.8 wait",
    ["Della", "This one is sound. This one sighs.", "smile"],
    ["Captain", "You talk to stones?"],
    ["Della", "I listen. A wall that falls always says so first.", "serious"],
    {"choose": [
      [["Captain", "And people?"],
       ["Della", "People don't. That's why I stand next to you.", "shy"]],
      [["Captain", "Knock on me, then."],
       ["Della", "(Knock, knock.) Sound. A little sleepy.", "smile"]]]},
    "place night_lamp 1 wait",
    ["", "The sun sets behind the wall. Down in the street a lamp lights up."],
    ["Della", "Nothing fell today. Then it was a good day.", "smile"]
  ]
}
