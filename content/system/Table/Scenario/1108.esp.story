{
  "names": {"Rina": "Rina"},
  "lines": [
    "La conozco. Es Halvi. Fue al puerto antes que nosotras.",
    "Está tarareando. Tiene los ojos abiertos, pero no hay nadie en casa.",
    "Despiértala. Con cuidado, si te deja. No te dejará."
  ]
}
