// The market, first stall: a clock that stands still.
{
  "cast": {"Veyra": "Character/Veyra", "Nadrel": "Character/Nadrel"},
  "rows": [
    "music snd_bgm_harbour_01 0.4", "place dusk 1.2",
    ["", "At the first stall of the market lies a clock. It stopped at eleven past seven, and the dealer wants fifty lanterns for it."],
    "Nadrel enters RIGHT 1.1",
    "Veyra enters LEFT -1.1",
    ["Nadrel", "It doesn't even run. Why did you trade for it?", "Confusion01", "FaceSurprise"],
    ["Veyra", "Look at the back.", "", "FaceIdle"],
    ["Nadrel", "\"For whoever is late.\" That's from the ferryman's song.", "Surprised01", "FaceSurprise"],
    ["Veyra", "Eleven past seven. That's when the lamps went on by themselves.", "Order01", "FaceSerious"],
    ["Nadrel", "Then somebody was there, and looked at the clock.", "Curious01", "FaceSerious"],
    ["Veyra", "And sold it. I'd like to meet that somebody.", "Idle02_nod", "FaceSmile"],
    "silence"
  ]
}
