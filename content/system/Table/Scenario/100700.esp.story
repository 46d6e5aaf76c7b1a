{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Pasada la medianoche. En el tejado alguien escribe a la luz de una lámpara diminuta.",
    "¡Oh! Debería estar durmiendo. ...Yo también.",
    "¿Qué escribes?",
    "El libro de la noche. Quién salió, quién volvió, qué se rompió.",
    "Y en la última línea, lo bonito. Nadie me pidió que lo apuntara.",
    "Léeme la última línea de hoy.",
    "«El capitán se sentó conmigo.» La tinta aún está fresca.",
    "Escribe que el té estaba bueno.",
    "Estaba horrible. Pero lo escribiré.",
    "Al principio me daba miedo este libro. Cada línea vacía podía acabar siendo un nombre.",
    "Ahora me gustan las líneas vacías. Significan que todos están en casa.",
    "Cierra el libro y apaga su luz de un soplo. Abajo, en la calle, otra sigue encendida.",
    "Buenas noches. Eso también lo apuntaré."
  ]
}
