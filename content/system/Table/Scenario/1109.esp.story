{
  "names": {"Rina": "Rina"},
  "lines": [
    "Halvi dice que bajan las farolas al agua. Cada noche, una calle menos.",
    "No quieren pelear. Quieren salirse con la suya.",
    "Así que no los dejes."
  ]
}
