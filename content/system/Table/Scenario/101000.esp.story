{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Ophel te hace señas sin apartar el ojo del telescopio.",
    "Deprisa. Esa estrella solo parpadea cada tres días.",
    "Creo que es la luz de una chimenea.",
    "...Entonces media tesis mía trata de chimeneas.",
    "¿Y la otra mitad?",
    "Vuestro camino a casa. Sois más puntuales que las estrellas.",
    "Pongámosle nombre a la chimenea.",
    "«El Capitán». Siempre encendido, y echa algo de humo.",
    "Gira el telescopio hacia la calle. Se enciende un farol.",
    "Mira, una estrella más. Esta noche la apunto con tu nombre."
  ]
}
