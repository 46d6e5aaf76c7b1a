{
  "names": {"Rina": "Rina"},
  "lines": [
    "Ahí está. Canta la segunda mitad, y todas las farolas de aquí abajo cantan con ella.",
    "Es la voz de la que nos habló Nadrel. Pero no es ella.",
    "Vuelve. Nada más. Solo vuelve."
  ]
}
