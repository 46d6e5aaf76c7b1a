// Behind the Tyrant: the brother is found, and the lamps are not over.
{
  "cast": {"Veyra": "Character/Veyra", "Nadrel": "Character/Nadrel", "Ilan": ""},
  "rows": [
    "music snd_bgm_garden_01 0.45", "place night_dark 1.2",
    ["", "The Tyrant falls as walls fall: first not at all, then everywhere. In the dust somebody still hums."],
    "Nadrel enters RIGHT 1.1", "Nadrel turns 14 0",
    ["Nadrel", "Ilan. It's me. You can stop now.", "Disappoint01", "FaceShy"],
    ["Ilan", "I can't. When I stop, the lamps light up again."],
    "Veyra enters LEFT -1.1", "Veyra turns -14 0",
    ["Veyra", "They light themselves. The whole town says so.", "Curious01", "FaceSerious"],
    ["Ilan", "The town doesn't listen. Somebody hums them on, night after night. I only hummed against her."],
    ["Nadrel", "Against whom?", "Surprised01", "FaceSurprise"],
    ["Ilan", "I don't know. But she knows the second half."],
    ["", "It gets so quiet that one could hear a lamp go out."],
    ["Nadrel", "Two people ever knew the second half. I'm one of them.", "", "FaceSerious"],
    ["Veyra", "And the other?", "", "FaceIdle"],
    ["Nadrel", "Our mother. The sea has had her for eleven years.", "Disappoint01", "FaceShy"],
    {"choose": [
      [["Veyra", "Then we'll ask the sea."],
       ["Nadrel", "You'd do that?", "Confusion01", "FaceSurprise"],
       ["Veyra", "We've asked worse things. Tonight, for example.", "", "FaceSmile"]],
      [["Veyra", "First we take him home."],
       ["Nadrel", "You could have said something great just now.", "", "FaceSmile"],
       ["Veyra", "I did. He's cold.", "", "FaceIdle"]]]},
    ["Ilan", "Be quiet. Do you hear that?"],
    "Veyra turns 0 0.4", "Nadrel turns 0 0.4",
    ["", "From the harbour, very softly, comes a song. It is the first half."],
    "place night_lamp 0.8 wait",
    ["", "And behind them the last lamp lights itself."],
    "silence"
  ]
}
