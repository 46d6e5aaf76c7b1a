{
  "names": {"Captain": "Capitán"},
  "lines": [
    "El combate ha terminado. En el tejado, sobre la calle que no duerme, canta una tetera.", "Has vuelto. Había contado hasta novecientos.", "¿Cuentas?",
    "Desde que calla la radio. Al llegar a mil habría bajado a buscarte.", "¿Con qué? Ni siquiera tienes espada.", "Con la tetera. Pesa mucho.",
    "La próxima vez te hablaré mientras peleo.", "Entonces tararea algo. Lo que sea. Solo quiero saber que estás ahí.",
    "Enséñame a contar con tanta calma.", "No estoy tranquila. Solo callada, mientras cuento.",
    "Bebe, antes de que la noche vuelva a empezar.", "Abajo se enciende una sola farola. Esta vez la ha encendido alguien."
  ]
}
