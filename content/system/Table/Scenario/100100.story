// Behind the first night: Rina, who watches over the fights by radio, and whoever fought.
{
  "kind": "favour",
  "cast": {"Rina": "Favor/rina", "Captain": ""},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place night_dark 1 wait",
    ["", "The fight is over. On the roof above the Sleepless Street a kettle sings."],
    "Rina enters RIGHT 0.6 0.8 wait",
    ["Rina", "You're back. I had counted to nine hundred.", "smile"],
    ["Captain", "You count?"],
    ["Rina", "From the moment the radio goes quiet. At a thousand I'd have come down to fetch you.", "serious"],
    ["Captain", "With what? You don't even own a sword."],
    ["Rina", "With the kettle. It's heavy.", "smile"],
    {"choose": [
      [["Captain", "Next time I'll talk to you while I fight."],
       ["Rina", "Then hum something. Anything. I only want to know that you're there.", "shy"]],
      [["Captain", "Teach me to count as calmly as you do."],
       ["Rina", "I'm not calm. I'm only quiet while I count.", "shy"]]]},
    ["Rina", "Drink, before the night begins again.", "smile"],
    "place night_lamp 1 wait",
    ["", "Below them a single lamp lights up. This time somebody has lit it."]
  ]
}
