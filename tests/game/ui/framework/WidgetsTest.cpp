/*
 * Tries small widgets one by one, without a whole screen around them. Each test attaches a
 * component to a new object, wires the parts it needs by hand, calls its init or start method and
 * then reads the label, the sprite or the live state of the object. Account, tables and texts come
 * from the fixture, and a test has to fill in what its widget will look up before it calls the
 * widget. The last two tests are about time: they step the engine frame by frame.
 */
#include "game/data/CharData.h"
#include "game/data/StageClearData.h"
#include "game/ui/framework/ScreenEffects.h"
#include "game/ui/framework/UIBGUnit.h"
#include "game/ui/framework/UIButtonLock.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIStatusUnit.h"
#include "tests/support/AccountFixture.h"

namespace {

class WidgetsTest : public AccountFixture {
 protected:
  // Makes a new object at each call, even for a name used before; the reference is to the
  // component just attached to it.
  template <class T>
  static T& On(const char* name) {
    return *NewObject(name)->Attach<T>();
  }
  static Ref<TextLabel> Label() { return NewObject("Label")->Attach<TextLabel>(); }
};

TEST_F(WidgetsTest, ButtonsStayLockedUntilTheAccountHasComeFarEnough) {
  // Each pair is a text and the number of values put into it. A shown text reads as its number
  // followed by its values: 410 with one value gives "<410,3>", 7 with none gives "<7>".
  UseTexts({{410, 1}, {411, 1}, {412, 1}, {7, 0}});
  auto& stage = Add(tables.Stages, 101);
  // The name is itself a text number, which is why the stage lock below reads "<412,<7>>", one
  // text inside the other. The chapter lock shows the 3.
  stage.Name = 7, stage.Chapter = 3;
  auto& lock = On<UIButtonLock>("Button");
  lock.kLock = NewObject("Lock");
  lock.kLockLabel = Label().get();
  using Check = UIButtonLock::eLOCKCHECKTYPE;
  // Type and value have to be set before Init, and IsLock is asked after it, so that each call
  // judges the account as it is at that moment.
  const auto locked = [&](Check check, int value) {
    lock.kCheckType = check;
    lock.kCheckValue = value;
    lock.Init();
    return lock.IsLock();
  };

  lock.kLockType = UIButtonLock::eLOCKSHOWTYPE::LOCKICON;
  user.Level = 2;
  EXPECT_TRUE(locked(Check::RANK, 3));
  EXPECT_TRUE(lock.kLock->Live());
  EXPECT_EQ(lock.kLockLabel->text, "<410,3>");
  EXPECT_TRUE(locked(Check::CHAPTERCLEAR, 101));
  EXPECT_EQ(lock.kLockLabel->text, "<411,3>");
  EXPECT_TRUE(locked(Check::STAGECLEAR, 101));
  EXPECT_EQ(lock.kLockLabel->text, "<412,<7>>");

  auto cleared = std::make_shared<StageClearData>();
  cleared->TableID = 101;
  info.StageClearList().push_back(cleared);
  EXPECT_FALSE(locked(Check::STAGECLEAR, 101));
  EXPECT_FALSE(lock.kLock->Live());
  // The rank asked for is enough by itself: level 3 opens a lock of rank 3, while level 2 did not.
  user.Level = 3;
  EXPECT_FALSE(locked(Check::RANK, 3));

  // This kind takes away the whole button, not just its lock, so the object of the component is
  // looked at.
  lock.kLockType = UIButtonLock::eLOCKSHOWTYPE::HIDE;
  EXPECT_TRUE(locked(Check::RANK, 4));
  EXPECT_FALSE(lock.object().Live());
}

TEST_F(WidgetsTest, AStatusShowsItsChange) {
  UseTexts({{1, 0}, {224, 1}, {225, 1}});
  auto& row = On<UIStatusUnit>("Row");
  row.kAddLabel = Label().get();
  // The change is add - value when percent is 0: 1250 - 1000 gives +250. Any other percent is
  // shown in its place. A rise uses text 224 and a fall 225; with no change the number stands
  // alone, without either text.
  const struct {
    int value, add;
    float percent;
    const char* expected;
  } cases[] = {{1000, 1250, 0, "<224,1,250 (+250)>"},
               {1000, 900, 0, "<225,900 (-100)>"},
               {1000, 1250, 25, "<224,1,250 (+25%)>"},
               {1000, 900, -10.5f, "<225,900 (-10.5%)>"},
               {1000, 1000, 0, "1,000"}};
  for (const auto& one : cases) {
    row.InitStatusUnit(1, one.value, one.add, one.percent);
    EXPECT_EQ(row.kAddLabel->text, one.expected);
  }
}

TEST_F(WidgetsTest, PricesBeyondWhatThePlayerOwnsAreRed) {
  UseTexts({{224, 1}, {270, 1}, {271, 1}, {272, 1}});
  auto& unit = On<UIGoodsUnit>("Price");
  unit.kTextLabel = Label().get();
  unit.kIconSpr = NewObject("Icon")->Attach<AtlasSprite>();
  user.Goods[+eGOODSTYPE::GOLD] = 500;
  // Owning exactly the price is enough, so 500 of 500 uses text 271. One more, 501, uses 272.
  unit.InitGoodsUnit(eGOODSTYPE::GOLD, 500, true, false);
  EXPECT_EQ(unit.kTextLabel->text, "<271,500>");
  EXPECT_EQ(unit.kIconSpr->sprite, "Goods_Gold_s");
  unit.InitGoodsUnit(eGOODSTYPE::GOLD, 501, true, false);
  EXPECT_EQ(unit.kTextLabel->text, "<272,501>");
  // With the last argument true the price gets text 224, though 400 could be paid.
  unit.InitGoodsUnit(eGOODSTYPE::GOLD, 400, true, true);
  EXPECT_EQ(unit.kTextLabel->text, "<224,400>");
}

TEST_F(WidgetsTest, EffectsEndByThemselves) {
  SceneObject* effect = NewObject("Effect");
  auto& trigger = On<UIEffectActive>("Trigger");
  trigger.effectObject = effect;
  trigger.SetEffectActive();
  auto& gone = On<UIObjectDestroy>("Gone");
  // Taken before the first frame, since the component destroys its own object. The Ref then turns
  // false and can still be asked.
  const Ref<SceneObject> object = &gone.object();
  engine.Frame(0.02f);
  EXPECT_TRUE(effect->Live());
  EXPECT_FALSE(object);
  // 30 frames of 0.02 are another 0.6 seconds, in which the effect has to switch itself off.
  for (int i = 0; i < 30; ++i) engine.Frame(0.02f);
  EXPECT_FALSE(effect->Live());
}

// Two clips: it opens and closes, and nothing loops.
TEST_F(WidgetsTest, ABackgroundClosesAfterItsClip) {
  SceneObject* object = NewObject("Background");
  auto* clips = object->Attach<ScreenClips>();
  clips->clips.resize(2);
  clips->clips[0].length = clips->clips[1].length = 0.2f;
  auto* background = object->Attach<UIBGUnit>();
  background->SetUIActive(true, 5);
  // 0.4 seconds, twice the length of the opening clip, so it is over before the closing starts.
  for (int i = 0; i < 20; ++i) engine.Frame(0.02f);
  background->SetUIActive(false, 5);
  // One frame into the closing clip of 0.2 seconds the object must still be there. The 15 frames
  // after it make 0.3 seconds, enough for the clip to end.
  engine.Frame(0.02f);
  EXPECT_TRUE(object->Live());
  for (int i = 0; i < 15; ++i) engine.Frame(0.02f);
  EXPECT_FALSE(object->Live());
}

}  // namespace
