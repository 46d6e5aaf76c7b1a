#pragma once
#include <memory>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"

struct GemData;

// One of a gem's random options: closed, open without one yet, or what it does and how good the roll was.
class UIGemOptUnit : public FUnit {
  CLASS(UIGemOptUnit, FUnit)
 public:
  Part<TextLabel> kTextLabel;
  Part<UIGaugeUnit> kGaugeUnit;
  Part<AtlasSprite> kLockSpr;

  void Lock();
  void Open();
  void Opt(const std::shared_ptr<GemData>& gemdata, int slot, bool bani);  // bani: the value counts up
  void Opt(const std::shared_ptr<GemData>& gemdata, int optid, int optvalue, bool bani);
  void OnClick_Slot() {}

 private:
  void Clear(bool locked);
  void ShowValue(int value);

  const GameTable::GemRandOpt::Param* _option = nullptr;
  RoutineHandle _count;
};
DESCRIBE(UIGemOptUnit, kTextLabel, kGaugeUnit, kLockSpr)
OPERATIONS(UIGemOptUnit, OnClick_Slot)

// A gem's options, closed ones last.
void ShowOptions(const std::vector<Part<UIGemOptUnit>>& lines, const std::shared_ptr<GemData>& gem);
