{
  "names": {"Rina": "Rina"},
  "lines": [
    "Buenos días. No mires arriba.",
    "Vale, mira. Antes era un horno. Ahora tiene alas.",
    "Cuando se enfada, baja. Así que hazla enfadar."
  ]
}
