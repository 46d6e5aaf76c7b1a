// Rowan and the night book.
{
  "kind": "favour",
  "cast": {"Rowan": "Favor/rowan", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place night_dark 1 wait",
    ["", "Past midnight. On the roof somebody writes by the light of a very small lamp."],
    "Rowan enters RIGHT 0.6 0.8 wait",
    ["Rowan", "Oh! You should be asleep. ...So should I.", "shy"],
    ["Captain", "What are you writing?"],
    ["Rowan", "The night book. Who went out, who came back, what was broken.", "serious"],
    ["Rowan", "And on the last line, what was nice. Nobody asked me to write that down.", "smile"],
    {"choose": [
      [["Captain", "Read me tonight's last line."],
       ["Rowan", "\"The captain sat down with me.\" The ink is still wet.", "shy"]],
      [["Captain", "Write that the tea was good."],
       ["Rowan", "It was terrible. But I'll write it.", "smile"]]]},
    ["Rowan", "When I was new, I was afraid of this book. Each empty line could become a name.", "serious"],
    ["Rowan", "Now I like the empty lines. They mean that everybody is home.", "smile"],
    "place night_lamp 1 wait",
    ["", "She closes the book and blows out her light. Down in the street another one keeps burning."],
    ["Rowan", "Good night. I'll write that down, too.", "smile"]
  ]
}
