{
  "names": {"Rina": "Rina"},
  "lines": [
    "La canción viene del puerto. Las vías también, y algo camina por ellas.",
    "Tiene cuatro patas y dos cañones, y solo mira a lo que dispara.",
    "Quédate junto a sus patas y no estarás en ninguna parte."
  ]
}
