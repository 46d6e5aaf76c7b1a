/*
 * Declares the kinds of voice lines and the manager that plays them. A caller picks a member of an
 * enumeration, whose name goes into the file's name and, for heroines, supporters and monsters,
 * whose number selects the table row with the count of variants. Renaming a member therefore
 * changes the file sought, and reordering changes the row.
 */
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Enum.h"
#include "game/app/SoundManager.h"

// Kinds of lines. Their names are part of the files' names.
ENUM(eVOICECHAR, std::int32_t, None, FirstGreetings, GradeUp, GradeMax, Emotion, Greetings, ChangeWeapon,
     ChangeWeaponUp, SkillSet, CostumeBuy, CostumeChange, MainChar, PlayStageSel, UIMove, UIChar, UIInven, UIGacha,
     UIStore, UIMission, UIToLobby, Start, Ultimate, Death, Revival, Giveup, Success, Failure, AttackWeakness,
     AttackStrength, AttackCharge, AttackLast, BeAttackedW, BeAttackedS, ArenaWin, WeaponSkill, Count)
ENUM(eVOICESUPPORTER, std::int32_t, None, Greetings, LevelUp, SkillLvUp, SkillLvMax, FavorUp, FavorMax, WakeUp, WakeMax,
     Equip, FacilityStart, FacilityComplete, FacilityHelp, DispatchStart, DispatchComplete, Wait, Warning, Crisis,
     StatusEffect, TimeLimit, Combo, SkillGauge, Skill, GaugeCharge, Count)
ENUM(eVOICEMONSTER, std::int32_t, None, Test, Count)
ENUM(eVOICEARENATYPE, std::int32_t, None, ArenaEnter, ArenaCheer, Count)
ENUM(eVOICEARENATYPENAME, std::int32_t, None, ArenaEnterR, ArenaEnterS, ArenaEnterC, ArenaCheerR, ArenaCheerC, Count)

// Knows who speaks which line. Index -1 draws one of the recorded variants. The answer is the sound that was found,
// also when it didn't start to play.
class VoiceMgr : public FMonoSingleton<VoiceMgr> {
  CLASS(VoiceMgr, FMonoSingleton<VoiceMgr>)
 public:
  using SoundInfo = SoundManager::SoundInfo;

  void Init() {}
  SoundInfo PlayChar(eVOICECHAR kind, int id, int index = -1);
  SoundInfo PlayPVPChar(int tableId, eVOICEARENATYPE type, eVOICEARENATYPENAME typeName, int index, int rndCount);
  // Empty when the battle is over or a cut scene plays, or when no variant is known.
  SoundInfo PlaySupporter(eVOICESUPPORTER kind, int id, int index = -1);
  SoundInfo PlayMonster(eVOICEMONSTER kind, int id, int index = -1);
  SoundInfo PlayPassiveSkill(int charTableId, int id);
  SoundInfo PlayStory(const std::string& bundlePath, std::string_view file);
  SoundInfo PlayStory(const std::string& bundlePath, std::string_view file, float volume);

  // Keeps the one manager alive when the scene changes.
  void OnCreated() override { KeepAcrossScenes(); }

 private:
  // Replaces index only when it is -1, and leaves it so on failure.
  static bool DrawVariant(int group, int kind, int& index);
};
