/*
 * Maps kinds of action to key codes for each device and turns held and released keys into click,
 * hold and release callbacks. Init fills the table from the usual keys and lays the stored
 * keyboard settings over it; BindButton then attaches an on-screen button and callbacks. OnFrame
 * updates each mapping, which goes on to Press, Release or Forget, with mCheckTime telling whether
 * a press is under way. The device used last is kept in the preferences and decides which key the
 * buttons show.
 */
#include "game/app/BaseCustomInput.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/services/Preferences.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/PushButton.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/battle/world/World.h"
#include "game/ui/battle/UIButtonPressing.h"
#include "game/ui/framework/FLocalizeString.h"

// The usual keys of a kind, and the text that names it.
struct UsualKey {
  eKeyKind kind;
  int mobile, pc, pad;
  int textId;
};
static constexpr int kLeftMouse = Key::kMouse, kRightMouse = Key::kMouse + 1;
// The order here becomes the order of keys_. Codes may repeat between kinds: the left mouse button
// is both Select and Attack, and the gamepad's A is both Select and Dash. A text id of 0 marks a
// kind without a name.
static constexpr UsualKey kUsualKeys[] = {{eKeyKind::Left, 0, 'a', 0, 581},
                                          {eKeyKind::Right, 0, 'd', 0, 582},
                                          {eKeyKind::Up, 0, 'w', 0, 579},
                                          {eKeyKind::Down, 0, 's', 0, 580},
                                          {eKeyKind::Select, kLeftMouse, kLeftMouse, Key::kPadA, 574},
                                          {eKeyKind::Pause, 0, Key::kEscape, Key::kPadMenu, 558},
                                          {eKeyKind::MouseRight, 0, kRightMouse, 0, 0},
                                          {eKeyKind::Attack, 0, kLeftMouse, Key::kPadX, 552},
                                          {eKeyKind::Dash, 0, Key::kSpace, Key::kPadA, 554},
                                          {eKeyKind::WeaponSkill, 0, 'q', Key::kPadY, 553},
                                          {eKeyKind::SupporterSkill, 0, 'e', Key::kPadB, 551},
                                          {eKeyKind::USkill, 0, 'f', Key::kPadRB, 557},
                                          {eKeyKind::ChangeWeapon, 0, kRightMouse, Key::kPadLB, 556},
                                          {eKeyKind::FigureRotX, 0, 0, Key::kPadX, 0},
                                          {eKeyKind::FigureRotY, 0, 0, Key::kPadY, 0},
                                          {eKeyKind::FigureRotZ, 0, 0, Key::kPadB, 0},
                                          {eKeyKind::PadLB, 0, 0, Key::kPadLB, 0},
                                          {eKeyKind::PadRB, 0, 0, Key::kPadRB, 0}};

// What players of each language read on their keyboards. Letters, digits and the like are the same for all.
static std::string KeyText(int code) {
  struct Named {
    int code, textId;
  };
  static constexpr Named kNamed[] = {{Key::kBackspace, 604},   {Key::kReturn, 605},    {Key::kSpace, 606},
                                     {Key::kDelete, 607},      {Key::kHome, 608},      {Key::kEnd, 609},
                                     {Key::kNumLock + 1, 610}, {Key::kNumLock, 611},   {Key::kNumLock + 2, 612},
                                     {Key::kRightShift, 613},  {Key::kLeftShift, 614}, {Key::kRightControl, 615},
                                     {Key::kLeftControl, 616}, {Key::kRightAlt, 617},  {Key::kLeftAlt, 618},
                                     {Key::kMouse, 600},       {Key::kMouse + 1, 601}, {Key::kMouse + 2, 602}};
  constexpr const char* kArrows[] = {"↑", "↓", "→", "←"};  // in the order of their codes
  constexpr int kOtherMouseButton = 603;
  const FLocalizeString& texts = FLocalizeString::Instance();
  for (const Named& named : kNamed)
    if (named.code == code) return texts.GetText(named.textId);
  // The index is the distance from kUp, so the four arrow codes must follow one another.
  if (code >= Key::kUp && code <= Key::kLeft) return kArrows[code - Key::kUp];
  // The first three mouse buttons were already found in the table. The others are numbered from 1,
  // so kMouse + 3 reads as button 4.
  if (code > Key::kMouse && code < Key::kPad) return texts.GetText(kOtherMouseButton, {code - Key::kMouse + 1});
  return {};
}

// Relies on the order of the enum: moving a kind across PCCount changes whether players may set
// its key.
static bool MayChange(eKeyKind kind) {
  return kind > eKeyKind::None && kind < eKeyKind::PCCount;
}

// Refilling the list drops all bindings and makes pointers from GetKeyMapping invalid, so
// BindButton has to come afterwards.
void BaseCustomInput::Init(bool useCustomCursor) {
  mUseCustomCursor = useCustomCursor;
  keys_.clear();
  for (const UsualKey& usual : kUsualKeys) {
    sKeyMapping& key = keys_.emplace_back();
    key.mKind = usual.kind;
    key.mKeyMobile = usual.mobile;
    key.mKeyPC = usual.pc;
    key.mKeyPad = usual.pad;
  }
  // Must follow the loop, because each usual key serves as the default where nothing is stored.
  LoadPCKeySettings();
  Input::NameKeys(&KeyText);
  InverseXAxis = InverseYAxis = LockCursor = false;
}

// The base knows no fingers; an input that has them must override this and the next two.
Finger BaseCustomInput::GetTouchByFingerId(int) const {
  return {};
}
Finger BaseCustomInput::GetTouchInJoystickArea() const {
  return {};
}
Finger BaseCustomInput::GetTouchOutJoystickArea() const {
  return {};
}

void BaseCustomInput::InitTouch() {
  IsTouchBegin = IsTouchEnd = IsTouching = IsSubTouchBegin = IsSubTouchEnd = IsMultiTouch = false;
  Delta = 0;
  DeltaPos = MultiTouchDeltaPos = mTouchPos = mBeforeTouchPos = {};
}

void BaseCustomInput::OnFrame() {
  for (std::size_t i = 0; i < keys_.size(); ++i) keys_[i].Update(*this);
}

// Whether it is pressed by what also presses the buttons under a free pointer.
static bool IsClick(const BaseCustomInput& input, const sKeyMapping& key) {
  // In the frame of the release the key is no longer held, so WentUp has to count too, or the end
  // of a click would be judged differently from its course.
  const auto pressed = [](int code) { return Input::Held(code) || Input::WentUp(code); };
  const sKeyMapping* select = input.GetKeyMapping(eKeyKind::Select);
  const bool byMouse = key.mKeyPC >= Key::kMouse && key.mKeyPC < Key::kPad;
  // On the gamepad only the key of Select counts: Dash on A is a click, Attack on X isn't.
  // Keyboard keys such as Space never are.
  return (byMouse && pressed(key.mKeyPC)) || (select && key.mKeyPad == select->mKeyPad && pressed(key.mKeyPad));
}

static bool Works(const BaseCustomInput& input, const sKeyMapping& key) {
  const AppMgr& app = AppMgr::Instance();
  if (!app.IsInGameScene()) return false;
  if (World::HasInstance() && World::Instance().StageType == eSTAGETYPE::STAGE_SPECIAL) return false;
  // On Steam a click over the UI belongs to the UI and not to the battle; other keys go on working
  // there.
  return app.configData->m_ServiceType != Config::eServiceType::Steam || !IsClick(input, key) || !input.IsOverUI();
}

// Presses are measured in real time, whatever the battle's time scale is.
static DateTime PressClock() {
  // The fixed date keeps every reading apart from a default DateTime, which stands for no press.
  return DateTime::Of(2000, 1, 1).AddSeconds(Clock::RealTime());
}

// A callback may bind this key anew: what is called is a copy.
static void Call(std::function<void()> callback) {
  if (callback) callback();
}

// While a key doesn't work but is still held, nothing happens and its start time stays; only
// letting go forgets it. Held is asked before released, so letting go of the mouse while the
// gamepad key of the same kind is down doesn't end the press.
void sKeyMapping::Update(const BaseCustomInput& input) {
  if (!mbBind) return;
  const bool held = input.GetButton(mKind);
  if (!Works(input, *this)) {
    if (!held) Forget();
  } else if (held) {
    Press(PressClock());
  } else if (input.GetButtonUp(mKind)) {
    Release(PressClock());
  }
}

// Let go over a screen that had opened meanwhile. The next press mustn't count from this one.
void sKeyMapping::Forget() {
  // Without a start time there was no press to end. Otherwise only mOnTouchEnd is told, neither a
  // click nor a long press.
  if (mCheckTime == DateTime()) return;
  mHolding = false;
  mCheckTime = {};
  Call(mOnTouchEnd);
}

static void ShowClick(const Ref<PushButton>& button) {
  SceneObject* particles = button ? button->psOnClick.get() : nullptr;
  if (!particles) return;
  particles->SwitchOn(false);  // from their start
  particles->SwitchOn(true);
}

void sKeyMapping::Press(DateTime now) {
  mLastHeld = now;
  // Called in each frame of the press, not just the first.
  Call(mOnPressStart);
  if (mCheckTime == DateTime()) {
    mCheckTime = now;
  } else if (!mHolding && (now - mCheckTime).TotalSeconds() >= mHoldTime) {
    ShowClick(mUIBtn);
    Call(mOnPressing1);
    Call(mOnPressing2);
    mHolding = true;
  }
}

void sKeyMapping::Release(DateTime now) {
  // Releases are taken in pairs; the time between the two tells a double tap.
  bool second = mDeltaTime != DateTime();
  // Releases at 5.0, 5.2 and 9.0 seconds give the button 0, 0.2 and 0 again, since the third one
  // opens a new pair.
  if (auto* button = dynamic_cast<UIButtonPressing*>(mUIBtn.get()))
    button->deltaTime = second ? (now - mDeltaTime).TotalSeconds() : 0;
  mDeltaTime = second ? DateTime() : now;

  // A slow frame behind its end doesn't make a tap a long press.
  if (mCheckTime != DateTime() && (mLastHeld - mCheckTime).TotalSeconds() < mHoldTime) {
    // A press begun at 10.00 and last seen held at 10.25 is a click, even if the release is
    // noticed only at 10.40.
    ShowClick(mUIBtn);
    Call(mOnClick);
  } else {
    // Also reached when no press was recorded, for example when the key worked again only in the
    // frame of its release.
    Call(mOnPressed);
  }
  Call(mOnTouchEnd);
  mHolding = false;
  mCheckTime = {};
}

// Whether a key of that kind is in the state asked for.
static bool AnyKey(const sKeyMapping* key, bool (*is)(int code)) {
  return key && (is(key->mKeyMobile) || is(key->mKeyPC) || is(key->mKeyPad));
}
bool BaseCustomInput::GetButton(eKeyKind kind, bool gamePadOnly) const {
  const sKeyMapping* key = GetKeyMapping(kind);
  return gamePadOnly ? key && Input::Held(key->mKeyPad) : AnyKey(key, Input::Held);
}
bool BaseCustomInput::GetButtonDown(eKeyKind kind) const {
  return AnyKey(GetKeyMapping(kind), Input::WentDown);
}
bool BaseCustomInput::GetButtonUp(eKeyKind kind) const {
  return AnyKey(GetKeyMapping(kind), Input::WentUp);
}

bool BaseCustomInput::WentBack() {
  return Input::WentUp(Key::kEscape) || PadWentBack();
}
bool BaseCustomInput::PadWentBack() {
  return Input::WentUp(Key::kPadB);
}

// Left wins when both keys are held. The sum isn't limited: the right key together with a full
// stick gives 2.
float BaseCustomInput::GetXAxis(bool gamePadOnly) const {
  float keys = GetButton(eKeyKind::Left, gamePadOnly) ? -1.0f : GetButton(eKeyKind::Right, gamePadOnly) ? 1.0f : 0.0f;
  return keys + Input::Axis("GamePad L XAxis");
}
float BaseCustomInput::GetYAxis(bool gamePadOnly) const {
  float keys = GetButton(eKeyKind::Up, gamePadOnly) ? 1.0f : GetButton(eKeyKind::Down, gamePadOnly) ? -1.0f : 0.0f;
  return keys + Input::Axis("GamePad L YAxis");
}
float BaseCustomInput::WayOf(float stick) {
  // A frame as long as one step returns the stick's value, and one twice as long doubles it, so
  // the speed of turning doesn't depend on the frame rate.
  return stick * Clock::RealFrameTime() / Clock::kStepTime;
}
float BaseCustomInput::GetMouseXAxis() const {
  // The inversion covers the mouse and the stick alike.
  return (Input::Axis("MouseX") + WayOf(GetRStickXAxis())) * (InverseCameraXAxis ? -1.0f : 1.0f);
}
float BaseCustomInput::GetMouseYAxis() const {
  return (Input::Axis("MouseY") + WayOf(GetRStickYAxis())) * (InverseCameraYAxis ? -1.0f : 1.0f);
}
float BaseCustomInput::GetRStickXAxis() const {
  return Input::Axis("GamePad R XAxis");
}
float BaseCustomInput::GetRStickYAxis() const {
  return Input::Axis("GamePad R YAxis");
}
float BaseCustomInput::GetDPadXAxis() const {
  return -Input::Axis("GamePad D XAxis");
}
float BaseCustomInput::GetDPadYAxis() const {
  return -Input::Axis("GamePad D YAxis");
}

// Replaces everything bound before, so an empty callback removes the old one. The press state is
// reset as well: a key held during the call begins a new press in the next frame. A kind without a
// mapping is ignored.
void BaseCustomInput::BindButton(eKeyKind kind, PushButton* uiBtn, std::function<void()> onClick,
                                 std::function<void()> onPressing1, std::function<void()> onPressing2,
                                 std::function<void()> onPressed, std::function<void()> onPressStart,
                                 std::function<void()> onTouchEnd, float holdTime) {
  sKeyMapping* key = GetKeyMapping(kind);
  if (!key) return;
  key->mbBind = true;
  key->mUIBtn = uiBtn;
  key->mOnClick = std::move(onClick);
  key->mOnPressing1 = std::move(onPressing1);
  key->mOnPressing2 = std::move(onPressing2);
  key->mOnPressed = std::move(onPressed);
  key->mOnPressStart = std::move(onPressStart);
  key->mOnTouchEnd = std::move(onTouchEnd);
  key->mHoldTime = holdTime;
  key->mCheckTime = key->mDeltaTime = {};
  key->mHolding = false;
  ChangeShowKeyMapping(kind, !UsedGamePadLast());
}

// Stored.
static constexpr const char* kDevice = "KeyMappingType";  // 0: the keyboard, 1: a gamepad

bool BaseCustomInput::UsedGamePadLast() {
  return Preferences::GetInt(kDevice) != 0;
}
void BaseCustomInput::SetLastDevice(bool gamePad) {
  Preferences::SetInt(kDevice, gamePad ? 1 : 0);
  // Reads the device back from the preferences, so it has to follow the line that stores it.
  ShowKeyHints();
}
void BaseCustomInput::ShowKeyHints() {
  for (const eKeyKind kind : {eKeyKind::Attack, eKeyKind::Dash, eKeyKind::WeaponSkill, eKeyKind::SupporterSkill,
                              eKeyKind::USkill, eKeyKind::ChangeWeapon, eKeyKind::Pause})
    ChangeShowKeyMapping(kind, !UsedGamePadLast());
  // In a mini-game one button has both keys of its side.
  for (const auto& [key, pad] : {std::pair(eKeyKind::Left, eKeyKind::PadLB), {eKeyKind::Right, eKeyKind::PadRB}})
    ChangeShowKeyMapping(UsedGamePadLast() ? pad : key, !UsedGamePadLast());
}

void BaseCustomInput::ChangeShowKeyMapping(eKeyKind kind, bool isKeyboard) {
  const sKeyMapping* key = GetKeyMapping(kind);
  if (key && key->mUIBtn) key->mUIBtn->ShowKeyMapping(isKeyboard ? key->mKeyPC : key->mKeyPad);
}

// The pointer leads into keys_ and is valid until Init fills the list again.
const sKeyMapping* BaseCustomInput::GetKeyMapping(eKeyKind kind) const {
  auto found = std::find_if(keys_.begin(), keys_.end(), [&](const sKeyMapping& key) { return key.mKind == kind; });
  return found == keys_.end() ? nullptr : &*found;
}
sKeyMapping* BaseCustomInput::GetKeyMapping(eKeyKind kind) {
  return const_cast<sKeyMapping*>(std::as_const(*this).GetKeyMapping(kind));
}
// Skipping the fixed kinds makes the usual left mouse button find Attack and not Select. If
// several kinds share a code, the first in the list wins.
const sKeyMapping* BaseCustomInput::GetKeyMapping(int keyCode) const {
  for (const sKeyMapping& key : keys_)
    if (MayChange(key.mKind) && key.mKeyPC == keyCode) return &key;
  return nullptr;
}

bool BaseCustomInput::IsConflictPCKeyCode(eKeyKind kind, int keyCode) const {
  return std::any_of(keys_.begin(), keys_.end(), [&](const sKeyMapping& key) {
    // A kind doesn't conflict with itself, so choosing its present key again is allowed.
    return MayChange(key.mKind) && key.mKind != kind && key.mKeyPC == keyCode;
  });
}

// Changes the key in memory only, without looking for conflicts. Ask IsConflictPCKeyCode before,
// and call SavePCKeySettings to keep the change.
void BaseCustomInput::ChangePCKey(eKeyKind kind, int newKey) {
  if (sKeyMapping* key = GetKeyMapping(kind)) key->ChangeKeyboardKey(newKey);
}

void BaseCustomInput::InitPCKeyMapping() {
  for (const UsualKey& usual : kUsualKeys)
    if (MayChange(usual.kind)) ChangePCKey(usual.kind, usual.pc);
}

static std::string StoredName(eKeyKind kind) {
  // The enum's name is part of the stored name, as in KeySetting_Dash, so renaming a kind loses
  // the keys that players have stored for it.
  return "KeySetting_" + std::string(NameOf(kind));
}
void BaseCustomInput::SavePCKeySettings() const {
  // Stores the fixed kinds too. From then on the stored value wins over kUsualKeys when the
  // settings are loaded.
  for (const sKeyMapping& key : keys_) Preferences::SetInt(StoredName(key.mKind), key.mKeyPC);
}
void BaseCustomInput::LoadPCKeySettings() {
  for (sKeyMapping& key : keys_) key.mKeyPC = Preferences::GetInt(StoredName(key.mKind), key.mKeyPC);
}

int BaseCustomInput::GetTextID(eKeyKind kind) {
  for (const UsualKey& usual : kUsualKeys)
    if (usual.kind == kind) return usual.textId;
  return 0;
}

bool BaseCustomInput::IsOverUI(Vec2 pixels) {
  const LayerCamera* camera = LayerCamera::Main();
  return camera && camera->Hit(pixels);
}
