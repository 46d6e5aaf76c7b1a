{
  "names": {"Rina": "Rina"},
  "lines": [
    "Bajan las farolas al agua. Cada noche, una calle menos.",
    "No quieren pelear. Quieren salirse con la suya.",
    "Así que no los dejes."
  ]
}
