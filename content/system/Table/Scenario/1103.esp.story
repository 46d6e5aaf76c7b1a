{
  "names": {"Rina": "Rina"},
  "lines": [
    "Son los guardias de la estación. Nadie les ha dicho que ya no vienen trenes.",
    "Mantienen la fila como les enseñaron. Así que entra de lado.",
    "Pero uno de ellos aún cuida su farola, y los demás la quieren apagada. Quédate a su lado."
  ]
}
