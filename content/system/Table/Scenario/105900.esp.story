{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Acabada la reunión, Bram se queda en el tejado con dos tazas de té.",
    "Llegas tarde.",
    "No habíamos quedado.",
    "Y aun así hice dos tazas. Nunca me equivoco.",
    "¿Nunca?",
    "Una vez. Dije que no durarías. ...Lo retiro.",
    "¿Por qué nunca gritas?",
    "Habla bajo y todos se acercan un paso.",
    "Beben sin hablar. En la calle las luces se apagan una a una.",
    "Basta por hoy. No es una orden. Es... buenas noches."
  ]
}
