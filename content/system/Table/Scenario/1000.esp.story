{
  "names": {"Captain": "Capitán"},
  "lines": [
    "Es la primera tarde tranquila en meses. Veyra te ha llamado al tejado.",
    "Has venido. No sabía si los capitanes libran alguna noche.",
    "¿Sabes qué hacen mis clones cuando no peleo?",
    "Cinco Veyras se sientan junto a la barandilla. Ninguna dice nada.",
    "Vigilan. Nunca se lo pedí. Creo que lo hacen para que yo duerma.",
    "Esta noche vigilo yo.",
    "¿Tú? Te duermes antes de que se enfríe el té. ...Quédate igual.",
    "Pues que se sienten con nosotros.",
    "Les gustará. Hablan mal, pero escuchan bien.",
    "Cuando los faroles enloquecieron, prometí a esta calle que siempre habría alguien que entrara primero.",
    "Nunca pensé en quién estaría allí al salir.",
    "Eres tú. Siempre.",
    "Abajo se enciende un farol. Nadie busca la espada.",
    "No le cuentes esto a Nadrel. Lo grabaría en la barandilla."
  ]
}
