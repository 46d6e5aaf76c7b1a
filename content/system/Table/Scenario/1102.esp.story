{
  "names": {"Rina": "Rina"},
  "lines": [
    "¿Me oyes? Bien. La radio de la farola aún funciona.",
    "Lo que anda por ahí abajo fue gente. Son lentos, y nunca vienen solos.",
    "Cúbrete la espalda. Empiezo a contar."
  ]
}
