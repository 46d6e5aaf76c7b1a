{
  "names": {"Rina": "Rina"},
  "lines": [
    "Ahí está. Canta la segunda mitad, y todas las farolas de aquí abajo cantan con ella.",
    "Nadrel está conmigo. Dice: la voz es esa, pero no es ella.",
    "Vuelve. Nada más. Solo vuelve."
  ]
}
