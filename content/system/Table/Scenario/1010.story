// Behind the singer: whose voice it was, and who still rows.
{
  "cast": {"Veyra": "Character/Veyra", "Nadrel": "Character/Nadrel", "Grisel": "", "Rina": ""},
  "rows": [
    "music snd_bgm_garden_01 0.45", "place night_lamp 1.2",
    ["", "The song breaks off in the middle of a word. All along the quay the lamps hold their breath."],
    "Nadrel enters RIGHT 1.1", "Nadrel turns 14 0",
    ["Nadrel", "Where did you get that voice?", "Angry01", "FaceAngry"],
    ["Grisel", "Out of the water. It lay there for eleven years, and nobody picked it up."],
    "Veyra enters LEFT -1.1", "Veyra turns -14 0",
    ["Veyra", "A voice isn't a shell.", "", "FaceSerious"],
    ["Grisel", "Everything is a shell, if you hold it to your ear long enough."],
    ["Nadrel", "She was my mother.", "Disappoint01", "FaceShy"],
    ["Grisel", "Was? I only took the song. She went on rowing."],
    ["", "For a while nobody says anything. The sea does it for them."],
    ["Veyra", "Nadrel. Sing.", "Order01", "FaceSmile"],
    ["Nadrel", "Out of tune?", "", "FaceSmile"],
    ["Veyra", "And loudly.", "", "FaceSmile"],
    "place dusk 1.5 wait",
    ["", "She sings the first half. It carries far over the water. Then it is quiet, and the sun comes up."],
    ["", "And from far out, somebody answers with the second."],
    ["Rina", "Captain, I've counted every lamp that you lit. Some of them burn red."],
    ["Rina", "Something stronger has moved into the streets behind you. Look for \"Hard\" on the map, and train before you go."],
    ["", "And the light far out on the water comes nearer. It is in no hurry."],
    "silence"
  ]
}
