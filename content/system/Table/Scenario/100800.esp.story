{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Della recorre el viejo muro del tejado y golpea cada piedra.",
    "Esta está firme. Esta suspira.",
    "¿Hablas con las piedras?",
    "Escucho. Un muro que cae siempre avisa antes.",
    "¿Y las personas?",
    "Las personas no. Por eso me quedo a tu lado.",
    "Pues llama a mi puerta.",
    "(Toc, toc.) Firme. Con algo de sueño.",
    "El sol se pone tras el muro. En la calle se enciende un farol.",
    "Hoy no ha caído nada. Entonces fue un buen día."
  ]
}
