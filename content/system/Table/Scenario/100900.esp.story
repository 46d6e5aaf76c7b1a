{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Con el último sol, Haru está tumbada en el tejado, la cabeza sobre su propia sombra.",
    "Ahí de pie, tu sombra pasa frío. Ven.",
    "¿Las sombras pasan frío?",
    "Las cortan cada noche. Yo las vuelvo a coser.",
    "¿La mía también?",
    "Con las puntadas más finas. Para que no te pierdas.",
    "¿Y cuándo duermes tú?",
    "Ahora. Chis. Vigila tú.",
    "Se pone el sol. Dos sombras se funden en una y desaparecen.",
    "Tranquilo. Las separaré por la mañana. ...Quizá."
  ]
}
