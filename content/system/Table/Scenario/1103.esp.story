{
  "names": {"Rina": "Rina"},
  "lines": [
    "Son los guardias de la estación. Nadie les ha dicho que ya no vienen trenes.",
    "Mantienen la fila como les enseñaron. Así que entra de lado.",
    "Y cuidado con el último. Aún conserva el silbato."
  ]
}
