{
  "names": {"Veyra": "Veyra", "Nadrel": "Nadrel"},
  "lines": [
    "El segundo puesto no tiene precios, solo un cartel: «Canta y paga la mitad».",
    "No.",
    "Aún no sabes lo que quiero.",
    "Quieres que cante. No.",
    "La mitad, Veyra. Y nadie escucha. Solo cien personas.",
    "Entonces canta tú, y yo cuento los faroles.",
    "Nadrel canta. Entre los puestos se une otra voz. Conoce la segunda mitad.",
    "¿Quién era?",
    "Creía que eras tú."
  ]
}
