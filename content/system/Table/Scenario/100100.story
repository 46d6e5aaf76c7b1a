// Behind the first night: Rina, who watches over the fights by radio.
{
  "kind": "favour",
  "cast": {"Rina": "Favor/rina", "Veyra": "Favor/veyra"},
  "rows": [
    "BGM_PLAY FADE_IN Sound/BGM/snd_bgm_garden_01.wav - 0.5", "place night_dark 1 wait",
    ["", "The fight is over. On the roof above the Sleepless Street a kettle sings."],
    "Rina enters RIGHT 1.2 0.8 wait",
    ["Rina", "You're back. I had counted to nine hundred.", "smile"],
    "Veyra enters LEFT -1.2 0.8 wait",
    ["Veyra", "You count?", "wonder"],
    ["Rina", "From the moment the radio goes quiet. At a thousand I'd have come down to fetch you.", "serious"],
    ["Veyra", "With what? You don't even own a sword.", "smile"],
    ["Rina", "With the kettle. It's heavy.", "smile"],
    {"choose": [
      [["Veyra", "Next time I'll talk to you while I fight."],
       ["Rina", "Then hum something. Anything. I only want to know that you're there.", "shy"]],
      [["Veyra", "Teach me to count as calmly as you do."],
       ["Rina", "I'm not calm. I'm only quiet while I count.", "shy"]]]},
    ["Rina", "Drink, before the night begins again.", "smile"],
    "place night_lamp 1 wait",
    ["", "Below them a single lamp lights up. This time somebody has lit it."]
  ]
}
