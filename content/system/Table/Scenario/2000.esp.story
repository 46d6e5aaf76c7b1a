{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Los tejados callan por primera vez en semanas. Junto a Nadrel ronca un oso muy grande.",
    "Siéntate sin ruido. Quien lo despierte tendrá que cantarle.",
    "¿Hay noticias de tu hermano?",
    "A veces oigo tararear en los callejones. Cuando llego, nunca hay nadie.",
    "La próxima vez lo seguiremos juntos.",
    "...Haces ruido al andar. Ven igual.",
    "Enséñame la melodía. La tararearé yo también.",
    "Son tres notas. Fallarás dos.",
    "Tararean muy bajo. En sueños, el oso los acompaña con un gruñido.",
    "...¿Lo has oído? Alguien ha respondido ahí abajo."
  ]
}
