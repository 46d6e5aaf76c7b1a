#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/WorldSprite.h"
#include "game/data/GameTableEnums.h"

class LayoutGrid;
class Unit;

// An icon that shows a buff or a debuff. The row that lists it and the buff itself share it.
struct sActiveIconInfo {
  eBuffIconType buffIconType{};  // negative: a debuff
  Ref<SceneObject> sprite;
  float duration = 0, checkDuration = 0;  // seconds, and how many have passed
  bool buffIconFlash = false;             // in its last seconds
  RoutineHandle cr;                       // its timer, none once that ended

  void Set(eBuffIconType type, SceneObject* icon, float seconds, bool flash);
  void ResetCheckDuration();
};
using ActiveIcon = std::shared_ptr<sActiveIconInfo>;

// The icons of the boss, beside its bar.
class UIBuffDebuffIcon : public Component {
  CLASS(UIBuffDebuffIcon, Component)
 public:
  using sActiveIconInfo = ::sActiveIconInfo;

  std::vector<Ref<TextureView>> sprBuffs, sprDebuffs;  // by the number of their kind, from 1

  void Init(Unit* parent);
  ActiveIcon Add(eBuffIconType buffIconType, float duration, bool buffIconFlash);  // none: nothing is shown
  void RestartCoroutine();
  void End(bool clear);

 private:
  Ref<Unit> m_parent;
  std::vector<ActiveIcon> m_listVisibleIcon;
};
DESCRIBE(UIBuffDebuffIcon, sprBuffs, sprDebuffs)

// The icons over the head of everyone else.
class UI3DBuffDebuffIcon : public Component {
  CLASS(UI3DBuffDebuffIcon, Component)
 public:
  std::vector<Ref<WorldSprite>> sprBuffs, sprDebuffs;
  int widthPerIcon = 0, heightPerIcon = 0;  // hundredths of a metre
  int numWidth = 4;                         // icons in a line

  void Init(Unit* parent);
  void Show(bool show);
  ActiveIcon Add(eBuffIconType buffIconType, float duration, bool buffIconFlash);
  void End();
  void Reposition();

 private:
  Ref<Unit> m_parent;
  std::vector<ActiveIcon> m_listVisibleIcon;
};
DESCRIBE(UI3DBuffDebuffIcon, sprBuffs, sprDebuffs, widthPerIcon, heightPerIcon, numWidth)
