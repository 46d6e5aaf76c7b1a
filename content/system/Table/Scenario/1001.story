// Before the first fight: two of them on a roof, and what waits in the street.
{
  "cast": {"Veyra": "Character/Veyra", "Nadrel": "Character/Nadrel"},
  "terms": {"Tyrant": ["The Tyrant", "Since the lamps of the Sleepless Street burn by themselves, it rules there. Its hounds come first. Nobody who heard its steps has told how it looks."]},
  "rows": [
    "music snd_bgm_harbour_01 0.5", "place dusk 1.2",
    ["", "For seven evenings the lamps of the Sleepless Street have lit themselves. Nobody goes down there any more."],
    "Veyra enters LEFT -1.1", "Veyra turns -14 0",
    ["Veyra", "Listen. You can hear it from up here. The whole street is breathing."],
    "Nadrel enters RIGHT 1.1", "Nadrel turns 14 0",
    ["Nadrel", "That isn't breathing. That's growling.", "Curious01", "FaceSerious"],
    ["Veyra", "Hounds?", "", "FaceSerious"],
    ["Nadrel", "Hounds come first. What they belong to comes later.", "", "FaceSerious"],
    ["Veyra", "The Tyrant.", "Idle02_nod", "FaceAngry", "Tyrant"],
    ["Nadrel", "Three people went down yesterday to put out the lamps. One of them was my brother.", "Disappoint01", "FaceShy"],
    ["Veyra", "Then we aren't here for the lamps.", "", "FaceSerious"],
    ["Nadrel", "Before anybody jumps off this roof: tell me that we have a plan.", "Confusion01", "FaceIdle"],
    {"choose": [
      [["Veyra", "We do. One of us goes in first, and fast."],
       ["Nadrel", "Fast is good. Early isn't. Wait until they leap, and dash then. For a moment the whole world holds its breath for you.", "Order01", "FaceSerious"],
       ["Veyra", "You've tried that?", "Curious01", "FaceIdle"],
       ["Nadrel", "Twice. The first time I was early.", "", "FaceSmile"]],
      [["Veyra", "We let them come to us, under the lamps."],
       ["Nadrel", "Clever. They leap one after the other, never together. Finish your blows, all five of them: the last one throws them on their backs.", "Idle02_nod", "FaceSmile"],
       ["Veyra", "And if they don't come?", "Curious01", "FaceIdle"],
       ["Nadrel", "They heard you ask. They're coming.", "Surprised01", "FaceSurprise"]]]},
    ["Nadrel", "And the others keep the roofs. Whatever climbs up here on four legs will wish it had stayed below.", "Angry01", "FaceAngry"],
    ["Veyra", "And your brother? How will I know him?", "", "FaceIdle"],
    ["Nadrel", "He hums when he's afraid.", "", "FaceSmile"],
    "sound Fx/snd_boss_battle_siren_01", "shake ALL 0.6", "Veyra turns 0 0.3", "Nadrel turns 0 0.3",
    ["", "Below them, one after the other, the lamps go out."],
    ["Veyra", "Now they know that we're here.", "Angry01", "FaceAngry"],
    ["", "Three share this watch: Veyra, Nadrel and Pendra. The one whom you chose goes down first; the others keep the roofs."],
    "silence"
  ]
}
