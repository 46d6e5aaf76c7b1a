{
  "names": {"Rina": "Rina"},
  "lines": [
    "Espera. Levanta la radio un momento.",
    "Ahí. Alguien tararea. Una calle más allá, bajo la farola.",
    "Es el hermano de Nadrel. Tararea cuando tiene miedo. Entonces está vivo. Date prisa."
  ]
}
