// The market, last stall: it sells what was lost.
{
  "cast": {"Veyra": "Character/Veyra", "Nadrel": "Character/Nadrel"},
  "rows": [
    "music snd_bgm_garden_01 0.4", "place night_dark 1.2",
    ["", "The last stall opens when all others have closed. It sells only what somebody has lost."],
    "Nadrel enters RIGHT 1.1",
    "Veyra enters LEFT -1.1",
    ["Nadrel", "That's my brother's cap.", "Surprised01", "FaceSurprise"],
    ["Veyra", "He's wearing his cap. I saw him this morning.", "Confusion01", "FaceIdle"],
    ["Nadrel", "He lost this one when he was six. In the harbour. It sank.", "", "FaceSerious"],
    ["Veyra", "What does it cost?", "Curious01", "FaceSerious"],
    ["Nadrel", "It says: \"Come back once a year.\"", "Disappoint01", "FaceShy"],
    ["Veyra", "Then we'll be here next year. I've lost a few things, too.", "Idle02_nod", "FaceSmile"],
    "silence"
  ]
}
