{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Viento frío. Tasha se apoya en la barandilla, sin abrigo, y sonríe.",
    "¿A esto lo llamáis invierno? En casa tenderíamos la ropa.",
    "¿Lo echas de menos?",
    "Al helarse el puerto no salía ningún barco. Entonces todos cabíamos en una cocina.",
    "Nuestra cocina también es grande.",
    "Lo sé. Por eso no me he ido.",
    "Me gustaría ver ese hielo.",
    "Te llevaré. Trae dos pares de guantes. Ambos para ti.",
    "Se quita la bufanda y te la pone.",
    "Ahora ponte detrás. Del viento me ocupo yo."
  ]
}
