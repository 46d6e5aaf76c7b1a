{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Truenos a lo lejos. Pendra está en la barandilla con un cronómetro.",
    "Cuatro, cinco, seis. Dos kilómetros. ¡Bien, hay tiempo!",
    "¿Tiempo para qué?",
    "...Para tener miedo. La verdad, no soporto los truenos.",
    "¿Tú? Si disparas rayos.",
    "Cuando disparo yo, sé cuándo suena. El cielo nunca avisa.",
    "Entonces contaré contigo.",
    "Sí. Si contamos dos, el trueno se hace más pequeño.",
    "El cielo se parte en blanco. Ella te agarra de la manga.",
    "Uno... dos... ¿Ves? Seguimos aquí. ¡Los dos!"
  ]
}
