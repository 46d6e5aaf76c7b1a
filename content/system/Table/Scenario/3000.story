// Pendra, behind the last level of favour.
{
  "kind": "favour",
  "cast": {"Pendra": "Favor/pendra", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place dusk 1 wait",
    ["", "Thunder, far away. Pendra sits on the railing with a stopwatch."],
    "Pendra enters RIGHT 0.6 0.8 wait",
    ["Pendra", "Four, five, six. Two kilometres. Good, we have time!", "smile"],
    ["Captain", "Time for what?"],
    ["Pendra", "...For being afraid. To be honest, I can't stand thunder.", "shy"],
    {"choose": [
      [["Captain", "You? You shoot lightning."],
       ["Pendra", "When I shoot, I know when it bangs. The sky never tells me.", "smile"]],
      [["Captain", "Then I'll count with you."],
       ["Pendra", "Yes. Thunder gets smaller when two of us count.", "shy"]]]},
    "place night_dark 1 wait",
    ["", "The sky splits white. She is holding on to your sleeve."],
    ["Pendra", "One... two... See? We're still here. Both of us!", "smile"]
  ]
}
