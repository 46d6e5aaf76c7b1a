{
  "names": {"Veyra": "Veyra", "Nadrel": "Nadrel"},
  "lines": [
    "En el primer puesto del mercado hay un reloj. Se paró a las siete y once, y el vendedor pide cincuenta faroles.",
    "Ni siquiera anda. ¿Por qué lo has canjeado?",
    "Mira detrás.",
    "«Para quien llega tarde.» Es de la canción del barquero.",
    "Las siete y once. A esa hora se encendieron solas las farolas.",
    "Entonces alguien estaba allí y miró el reloj.",
    "Y lo vendió. Me gustaría conocer a ese alguien."
  ]
}
