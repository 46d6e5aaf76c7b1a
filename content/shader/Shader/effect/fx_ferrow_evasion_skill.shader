{"shader": "Effect/fx_ferrow_evasion_skill"}
