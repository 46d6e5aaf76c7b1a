{
  "terms": {"Tyrant": ["El Tirano", "Reina en la calle que no duerme desde que sus farolas se encienden solas. Primero llegan sus perros. Nadie que haya oído sus pasos ha contado cómo es."]},
  "lines": [
    "Siete tardes seguidas, las farolas de la calle que no duerme se han encendido solas. Ya nadie baja allí.",
    "Escucha. Se oye desde aquí arriba. Toda la calle está respirando.",
    "Eso no es respirar. Es gruñir.",
    "¿Perros?",
    "Primero vienen los perros. Su dueño viene después.",
    "El Tirano.",
    "Ayer bajaron tres a apagar las farolas. Uno de ellos era mi hermano.",
    "Entonces no hemos venido por las farolas.",
    "Antes de que alguien salte de este tejado, dime que tenemos un plan.",
    "Lo tenemos. Una de nosotras entra primero, y rápido.",
    "Rápido está bien. Pronto, no. Espera a que salten y esquiva justo entonces. Por un momento, el mundo entero contendrá el aliento por ti.",
    "¿Lo has probado?",
    "Dos veces. La primera llegué pronto.",
    "Dejemos que vengan a nosotras, bajo las farolas.",
    "Lista. Saltan uno tras otro, nunca juntos. Termina tus cinco golpes: el último los tumba de espaldas.",
    "¿Y si no vienen?",
    "Te han oído preguntar. Ya vienen.",
    "Y las demás guardan los tejados. Todo lo que suba a cuatro patas deseará haberse quedado abajo.",
    "¿Y tu hermano? ¿Cómo lo reconoceré?",
    "Tararea cuando tiene miedo.",
    "Abajo, una tras otra, las farolas se apagan.",
    "Ahora saben que estamos aquí.",
    "Tres guardan esta noche: Veyra, Nadrel y Pendra. La que has elegido baja primero; las otras cuidan los tejados."
  ]
}
