{
  "names": {"Veyra": "Veyra", "Nadrel": "Nadrel", "Grisel": "Grisel", "Rina": "Rina"},
  "lines": [
    "La canción se corta en mitad de una palabra. A lo largo del muelle, las farolas contienen el aliento.",
    "¿De dónde has sacado esa voz?",
    "Del agua. Estuvo allí once años y nadie la recogió.",
    "Una voz no es una concha.",
    "Todo es una concha si te lo acercas al oído el tiempo suficiente.",
    "Era mi madre.",
    "¿Era? Yo solo me quedé con la canción. Ella siguió remando.",
    "Durante un rato nadie dice nada. El mar lo hace por ellas.",
    "Nadrel. Canta.",
    "¿Desafinando?",
    "Y bien alto.",
    "Canta la primera mitad. La canción llega lejos sobre el agua. Luego hay silencio, y sale el sol.",
    "Y desde muy lejos, alguien responde con la segunda.",
    "Capitana, he contado todas las farolas que encendiste. Algunas arden en rojo.",
    "Algo más fuerte se ha instalado en las calles que dejaste atrás. Busca «Difícil» en el mapa, y no vayas sin entrenar.",
    "Y la luz de mar adentro se acerca. No tiene prisa."
  ]
}
