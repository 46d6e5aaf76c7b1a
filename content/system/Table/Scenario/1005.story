// Before the last fight of the chapter: the brother is alive, and somebody wants them to hear it.
{
  "cast": {"Veyra": "Character/Veyra", "Nadrel": "Character/Nadrel"},
  "terms": {"Song": ["The ferryman's song", "Every child of the harbour can sing it. In the first half the ferryman waits for whoever is late. In the second half she comes."]},
  "rows": [
    "music snd_bgm_boss_01 0.35", "place night_lamp 1.2",
    ["", "Four streets lie behind them. In the fifth a single lamp still burns, and under it somebody hums."],
    "Nadrel enters RIGHT 1.1", "Nadrel turns 14 0",
    ["Nadrel", "That's him. That's the song of the ferryman. He only knows the first half.", "Surprised01", "FaceSurprise", "Song"],
    "Veyra enters LEFT -1.1", "Veyra turns -14 0",
    ["Veyra", "Wait. Listen to what else is there.", "Order01", "FaceSerious"],
    ["", "Between two notes something breathes. Slowly, like one who has all night."],
    ["Nadrel", "He's sitting at its feet.", "Disappoint01", "FaceShy"],
    ["Veyra", "And it hasn't touched him. Why not?", "Curious01", "FaceSerious"],
    ["Nadrel", "Because I come nearer as long as he hums.", "", "FaceSerious"],
    ["Veyra", "Then it never waited for him. It waits for us.", "Idle02_nod", "FaceAngry"],
    ["Veyra", "On the roof you asked me for a plan. Now it's my turn.", "", "FaceIdle"],
    ["Nadrel", "I have one. You won't like it. We go in humming.", "", "FaceSmile"],
    ["Veyra", "Humming?", "Confusion01", "FaceSurprise"],
    ["Nadrel", "The second half. He'll know that it's me. And that thing will turn its head.", "Order01", "FaceSerious"],
    {"choose": [
      [["Veyra", "And by then one of us is behind its head."],
       ["Nadrel", "For one breath. So strike at the legs, not at the crown. Whatever wears a crown has weak knees.", "Order01", "FaceSerious"],
       ["Veyra", "Who taught you that?", "Curious01", "FaceIdle"],
       ["Nadrel", "You did, the winter we met. You were talking about me.", "", "FaceSmile"]],
      [["Veyra", "No. One goes in loudly, and the others fetch him out."],
       ["Nadrel", "Alone? Against that?", "Surprised01", "FaceSurprise"],
       ["Veyra", "Not for long. We're quick.", "", "FaceSmile"],
       ["Nadrel", "If she dies in there, I'll tell everybody that she was too early.", "Angry01", "FaceShy"]]]},
    ["Nadrel", "And what if he stops humming?", "Disappoint01", "FaceShy"],
    ["Veyra", "Then we sing. Loudly, and out of tune.", "", "FaceSmile"],
    "sound Fx/snd_boss_battle_siren_01", "shake ALL 0.6", "Veyra turns 0 0.3", "Nadrel turns 0 0.3", "place night_dark 0.3 wait",
    ["", "The last lamp goes out. The humming goes on."],
    ["Veyra", "Now.", "Angry01", "FaceAngry"],
    "silence"
  ]
}
