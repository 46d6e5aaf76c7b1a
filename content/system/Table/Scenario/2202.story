// The market, second stall: whoever sings pays less.
{
  "cast": {"Veyra": "Character/Veyra", "Nadrel": "Character/Nadrel"},
  "rows": [
    "music snd_bgm_garden_01 0.4", "place night_lamp 1.2",
    ["", "The second stall has no prices, only a sign: \"Sing, and pay half.\""],
    "Veyra enters LEFT -1.1",
    "Nadrel enters RIGHT 1.1",
    ["Veyra", "No.", "", "FaceSerious"],
    ["Nadrel", "You don't know yet what I want.", "", "FaceSmile"],
    ["Veyra", "You want me to sing. No.", "Angry01", "FaceAngry"],
    ["Nadrel", "Half the price, Veyra. And nobody listens. Only a hundred people.", "Curious01", "FaceSmile"],
    ["Veyra", "Then you sing, and I count the lanterns.", "Idle02_nod", "FaceIdle"],
    ["", "Nadrel sings. Somewhere among the stalls a second voice joins in. It knows the second half."],
    ["Veyra", "Who was that?", "Surprised01", "FaceSurprise"],
    ["Nadrel", "I thought it was you.", "Disappoint01", "FaceShy"],
    "silence"
  ]
}
