#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WorldSprite.h"

class Unit;
enum class eBuffIconType : std::int32_t;

// An icon that shows a buff or a debuff. The row that lists it and the buff itself share it.
struct sActiveIconInfo {
  eBuffIconType buffIconType{};  // negative: a debuff
  Ref<SceneObject> sprite;
  float duration = 0, checkDuration = 0;  // seconds, and how many have passed
  bool buffIconFlash = false;             // in its last seconds
  RoutineHandle cr;                       // its timer, none once that ended

  void Set(eBuffIconType type, SceneObject* icon, float seconds, bool flash);
  void ResetCheckDuration();
  void SetColour(Colour colour) const;
};
using ActiveIcon = std::shared_ptr<sActiveIconInfo>;

// A row of such icons. Their timers run on the world, so that they go on while the row is hidden.
class BuffIconRow : public Component {
  CLASS(BuffIconRow, Component)
 public:
  using sActiveIconInfo = ::sActiveIconInfo;

  void Init(Unit* parent);
  ActiveIcon Add(eBuffIconType buffIconType, float duration, bool buffIconFlash);  // none: nothing is shown

 protected:
  virtual SceneObject* IconOf(eBuffIconType buffIconType) = 0;
  virtual void Arrange() = 0;
  void Restart(const ActiveIcon& icon);
  void HideIcons(bool forget);

  Ref<Unit> m_parent;
  std::vector<ActiveIcon> m_listVisibleIcon;  // as they are shown

 private:
  static Routine Hide(Ref<BuffIconRow> row, ActiveIcon icon);
};

// The icons of the boss, beside its bar.
class UIBuffDebuffIcon : public BuffIconRow {
  CLASS(UIBuffDebuffIcon, BuffIconRow)
 public:
  std::vector<Ref<Widget>> sprBuffs, sprDebuffs;  // by the number of their kind, from 1; grows when one is first shown

  void RestartCoroutine();
  void End(bool clear) { HideIcons(clear); }

 protected:
  SceneObject* IconOf(eBuffIconType buffIconType) override;
  void Arrange() override;
};
DESCRIBE(UIBuffDebuffIcon, sprBuffs, sprDebuffs)

// The icons over the head of everyone else.
class UI3DBuffDebuffIcon : public BuffIconRow {
  CLASS(UI3DBuffDebuffIcon, BuffIconRow)
 public:
  std::vector<Ref<WorldSprite>> sprBuffs, sprDebuffs;
  int widthPerIcon = 0, heightPerIcon = 0;  // hundredths of a metre
  int numWidth = 4;                         // icons in a line

  void Show(bool show);
  void End() { HideIcons(true); }
  void Reposition();

  void OnAfterFrame() override;

 protected:
  SceneObject* IconOf(eBuffIconType buffIconType) override;
  void Arrange() override { Reposition(); }
};
DESCRIBE(UI3DBuffDebuffIcon, sprBuffs, sprDebuffs, widthPerIcon, heightPerIcon, numWidth)
