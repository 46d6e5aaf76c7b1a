{
  "names": {"Veyra": "Veyra"},
  "lines": [
    "El Tirano cae como caen los muros: primero nada, luego todo. Entre el polvo alguien sigue tarareando.",
    "Ilan. Soy yo. Ya puedes parar.",
    "No puedo. Si paro, las farolas vuelven a encenderse.",
    "Se encienden solas. Lo dice toda la ciudad.",
    "La ciudad no escucha. Alguien las enciende tarareando, noche tras noche. Yo solo tarareaba contra ella.",
    "¿Contra quién?",
    "No lo sé. Pero se sabe la segunda mitad.",
    "Se hace tal silencio que se oiría apagarse una farola.",
    "Solo dos personas supieron la segunda mitad. Una soy yo.",
    "¿Y la otra?",
    "Nuestra madre. Hace once años que la tiene el mar.",
    "Entonces le preguntaremos al mar.",
    "¿Lo harías?",
    "Hemos preguntado a cosas peores. Esta noche, por ejemplo.",
    "Primero lo llevamos a casa.",
    "Podrías haber dicho algo grandioso.",
    "Lo he dicho. Tiene frío.",
    "Callad. ¿Lo oís?",
    "Del puerto, muy bajito, llega una canción. Es la primera mitad.",
    "Y detrás de ellos, la última farola se enciende sola."
  ]
}
