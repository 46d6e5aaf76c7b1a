{
  "names": {"Veyra": "Veyra", "Nadrel": "Nadrel"},
  "lines": [
    "El último puesto abre cuando los demás han cerrado. Solo vende lo que alguien ha perdido.",
    "Esa es la gorra de mi hermano.",
    "Lleva la gorra puesta. Lo he visto esta mañana.",
    "Esta la perdió a los seis años. En el puerto. Se hundió.",
    "¿Cuánto cuesta?",
    "Pone: «Volver una vez al año».",
    "Entonces volveremos el año que viene. Yo también he perdido algunas cosas."
  ]
}
