#pragma once
#include <vector>

#include "game/data/RewardData.h"
#include "game/story/cutscene/Director.h"
#include "game/story/cutscene/ShownWeapon.h"

class Particles;

// Which picture of the icon sheet says what a reward is.
ENUM(eGachaParticleIcon, std::int32_t, Supporter = 12, Weapon = 13, Item = 14, Jewel = 15)

// One reward of a draw: its look tells how rare it is.
class GachaItem : public Component {
  CLASS(GachaItem, Component)
 public:
  Part<Particles> psNormal, psNIcon, psRare, psRIcon, psURare, psURIcon;
  Part<Particles> psChange;  // the burst with which its grade rises

  void Init(const RewardData& rewardData);
  void ChangeGrade(float changeDuration);  // if it is one whose grade rises
  int grade() const { return m_grade; }

 private:
  Routine ChangeNtoR(float changeDuration);
  void ShowLook(bool normal, bool rare, bool topRare);

  bool m_changeGrade = false;
  eGachaParticleIcon m_icon = eGachaParticleIcon::Supporter;
  int m_grade = 0;
};
DESCRIBE(GachaItem, psNormal, psNIcon, psRare, psRIcon, psURare, psURIcon, psChange)

// The cut scene of a draw. It repeats a section until the player taps; one of the rewards may rise in grade then.
class GachaDirector : public Director {
  CLASS(GachaDirector, Director)
 public:
  float changeItemDuration = 5;  // seconds that the rise takes
  Part<SceneObject> psTabToNext, psChangeGrade;

  void Init(Unit* owner) override;
  void Play() override;
  Routine EndDirector() override;
  const std::vector<int>& listGrade() const { return m_listGrade; }

  void OnCreated() override;
  void OnFrame() override;

 private:
  Routine DelayedStopLoop();
  void StopLoop();

  std::vector<Ref<GachaItem>> m_listItem;
  std::vector<int> m_listGrade;
  int m_changeGradeItemIndex = -1;  // the one that rises
  float m_stopLoopTime = 0;         // above 0 once it does
};
DESCRIBE(GachaDirector, changeItemDuration, psTabToNext, psChangeGrade)

// Dresses the cut scene in which one reward is opened.
class GachaItemOpen : public Component {
  CLASS(GachaItemOpen, Component)
 public:
  Part<SceneObject> supporter, weapon, item;  // planes for pictures, and the stage of weapons
  Part<Particles> psIcon;
  // The bones that hold weapons
  Part<SceneObject> veyra, nadrelL, nadrelR, pendraL, pendraR, wessaL, wessaR, tiverne, queltaL, queltaR, ferrow, dalva,
      dalvaDrone, zorrelL, zorrelR, halviL, halviR, tomiraL, tomiraR, peluneL, peluneR, SovethL, SovethR;

  void Init(const RewardData& data);

 private:
  void ShowWeapon(const GameTable::Weapon::Param& row);
  ShownWeapon m_weapon;
};
DESCRIBE(GachaItemOpen, supporter, weapon, item, psIcon, veyra, nadrelL, nadrelR, pendraL, pendraR, wessaL, wessaR,
         tiverne, queltaL, queltaR, ferrow, dalva, dalvaDrone, zorrelL, zorrelR, halviL, halviR, tomiraL, tomiraR,
         peluneL, peluneR, SovethL, SovethR)
