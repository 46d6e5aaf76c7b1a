// What cut scenes show over their picture. Each stands on a child object that a track switches on for its time.
#include "game/app/AppMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/data/SharedEnums.h"
#include "game/story/cutscene/CinematicUI.h"
#include "game/story/cutscene/Director.h"
#include "game/story/cutscene/ItemDirectors.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/battle/UICinematicPopup.h"
#include "game/ui/title/TitleUIManager.h"

REGISTER_CLASS(CinematicUI)

namespace {

// Base of the markers that need the scene's director. It looks the director up once, at creation,
// and leaves taking the overlay to the subclasses, since they need it at different times.
class CutSceneMarker : public Component {
  CLASS(CutSceneMarker, Component)
 public:
  void OnCreated() override { mDirector = Above<Director>(true); }

 protected:
  void TakeOverlay(FManager* screens) {
    // Null if there is no manager or if the screen shown is not a UICinematicPopup.
    mUICinematic = screens ? dynamic_cast<UICinematicPopup*>(screens->ShowUI("CinematicPopup", false)) : nullptr;
  }

  Ref<Director> mDirector;
  Part<UICinematicPopup> mUICinematic;
};

// Those that have the overlay from their creation on.
class OverlayMarker : public CutSceneMarker {
  CLASS(OverlayMarker, CutSceneMarker)
 public:
  // The base call finds the director; a subclass that overrides this must call it too, or it has
  // neither director nor overlay.
  void OnCreated() override {
    Base::OnCreated();
    TakeOverlay(GameUIManager::Instance());
  }
};

// A button that jumps forward.
class ActiveJumpSection : public OverlayMarker {
  CLASS(ActiveJumpSection, OverlayMarker)
 public:
  float Time = 0;  // seconds of the scene
  void OnEnabled() override { mUICinematic->ShowJumpSection(mDirector.get(), Time); }
  void OnDisabled() override { mUICinematic->HideJumpSection(); }
};
DESCRIBE(ActiveJumpSection, Time)
REGISTER_CLASS(ActiveJumpSection)

class ActiveJumpSectionImmediate : public CutSceneMarker {
  CLASS(ActiveJumpSectionImmediate, CutSceneMarker)
 public:
  float Time = 0;
  // Jumps as soon as the track switches the marker on, without a button or the overlay.
  void OnEnabled() override {
    if (mDirector) mDirector->SetTime(Time);
  }
};
DESCRIBE(ActiveJumpSectionImmediate, Time)
REGISTER_CLASS(ActiveJumpSectionImmediate)

class ActiveSkipButton : public OverlayMarker {
  CLASS(ActiveSkipButton, OverlayMarker)
 public:
  void OnEnabled() override { mUICinematic->ShowSkipButton(mDirector.get()); }
  void OnDisabled() override { mUICinematic->HideSkipButton(); }
};
REGISTER_CLASS(ActiveSkipButton)

// A panel of the overlay, by its name.
class ActiveUIPrefab : public OverlayMarker {
  CLASS(ActiveUIPrefab, OverlayMarker)
 public:
  std::string kActiveUIName;
  bool kDisableOff = true;  // otherwise it stays
  void OnEnabled() override { mUICinematic->ShowCinematicUI(kActiveUIName); }
  void OnDisabled() override {
    // With kDisableOff false the panel outlasts this marker, and something else has to hide it.
    if (kDisableOff) mUICinematic->HideCinematicUI(kActiveUIName);
  }
};
DESCRIBE(ActiveUIPrefab, kActiveUIName, kDisableOff)
REGISTER_CLASS(ActiveUIPrefab)

// The name of the enemy to whom the scene belongs.
class ActiveBossName : public OverlayMarker {
  CLASS(ActiveBossName, OverlayMarker)
 public:
  UICinematicPopup::EAnchorBossName Anchor = UICinematicPopup::EAnchorBossName::BOTTOM_RIGHT;
  void OnEnabled() override {
    // Looked up when enabled and then kept. If the owner is no Enemy the cast gives null, no name
    // is shown, and the next enabling tries again.
    if (!mOwnerEnemy && mDirector) mOwnerEnemy = dynamic_cast<Enemy*>(mDirector->owner().get());
    if (mOwnerEnemy && mOwnerEnemy->data()) mUICinematic->ShowBossName(mDirector.get(), Anchor, *mOwnerEnemy->data());
  }
  void OnDisabled() override { mUICinematic->HideBossName(); }

 private:
  Ref<Enemy> mOwnerEnemy;
};
DESCRIBE(ActiveBossName, Anchor)
REGISTER_CLASS(ActiveBossName)

// A line that is spoken.
class ActiveDialog : public CutSceneMarker {
  CLASS(ActiveDialog, CutSceneMarker)
 public:
  int GroupId = 0, Num = 0;
  void OnEnabled() override {
    // Lines can be spoken in the title scene too, which has its own UI manager. The overlay is
    // therefore taken at each enabling, from the manager that fits the scene, and not at creation.
    const bool title = AppMgr::Instance().SceneType == AppMgr::eSceneType::Title;
    // The cast gives both branches the common type FManager*, without which the conditional would
    // not compile.
    TakeOverlay(title ? static_cast<FManager*>(TitleUIManager::Instance()) : GameUIManager::Instance());
    mUICinematic->ShowDialog(mDirector.get(), GroupId, Num);
  }
  void OnDisabled() override { mUICinematic->HideDialog(); }
};
DESCRIBE(ActiveDialog, GroupId, Num)
REGISTER_CLASS(ActiveDialog)

// Shows what belongs to the kind of item that awakens.
class ActiveItemByType : public Component {
  CLASS(ActiveItemByType, Component)
 public:
  eContentsPosKind ItemType{};
  std::vector<Ref<SceneObject>> ActiveObjects;
  void OnCreated() override {
    mDirectorItemWakeUp = Above<ItemWakeUpDirector>(true);
    // Starts hidden, so that objects left on in the scene do not show for the wrong kind of item.
    Show(false);
  }
  void OnEnabled() override {
    // Compared at enabling, not at creation, because the director's ItemType changes with each
    // Init call. If a weapon awakens, a marker set to CARD leaves its objects off.
    if (mDirectorItemWakeUp && mDirectorItemWakeUp->ItemType == ItemType) Show(true);
  }
  void OnDisabled() override { Show(false); }

 private:
  void Show(bool on) const {
    // Empty entries in the list are skipped.
    for (const Ref<SceneObject>& object : ActiveObjects)
      if (object) object->SwitchOn(on);
  }
  Ref<ItemWakeUpDirector> mDirectorItemWakeUp;
};
DESCRIBE(ActiveItemByType, ItemType, ActiveObjects)
REGISTER_CLASS(ActiveItemByType)

}  // namespace
