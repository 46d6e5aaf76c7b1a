/*
 * Shows and changes the picture behind a story. Each pool has an index to its present widget:
 * fading out moves the index on, and the next picture is loaded into the widget it then points to,
 * so both can be seen while they cross. The larger effects work differently: they store the name
 * of the next picture, start tweens that cover the screen, and queue ShowNext for the moment when
 * it is covered. That name, the pending event and the blur values are shared by all pictures, and
 * Init has to clear what an earlier story left in them.
 */
#include "game/story/player/UIStoryBGUnit.h"

#include "engine/assets/Sprite.h"
#include "engine/base/Text.h"
#include "engine/render/Material.h"
#include "engine/scene/Clock.h"
#include "engine/ui/ScreenScaler.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/ui/framework/TweenExtensions.h"
#include "game/ui/framework/UIBGUnit.h"

REGISTER_CLASS(UIStoryBGUnit)

constexpr int kInFrontOfFigures = 3005;  // among the render queues
// Fades of pictures run between the two whites, so that only the alpha changes and a picture does
// not darken on its way.
constexpr Colour kWhite{1, 1, 1, 1}, kClearWhite{1, 1, 1, 0}, kNothing{0, 0, 0, 0};
// The "_Hardness" at which the lids stand open; at 0 they are closed.
constexpr float kLidsOpen = 5;

static Colour WithAlpha(Colour colour, float alpha) {
  colour.a = alpha;
  return colour;
}

static void Fade(Widget* widget, Colour from, Colour to, float duration, float delay = 0,
                 const Curve* curve = nullptr) {
  if (!widget) return;
  // Set before the tween starts, so that a delayed fade waits in its first colour and not in the
  // one the widget had.
  widget->colour = from;
  TweenOf<ColourTween>(*widget).Start(from, to, duration, delay, curve);
}
// At once, and whatever fades ends.
static void SetColour(Widget* widget, Colour colour) {
  if (!widget) return;
  // A tween left running would write its own colour over this one.
  if (auto* tween = widget->Own<ColourTween>()) tween->SwitchOn(false);
  widget->colour = colour;
}

static Texture* Load(const std::string& bundleName, const std::string& fileName) {
  // Names come without their extension, and the package name may be in any case.
  return ResourceMgr::Instance().LoadFromAssetBundle<Texture>(LowerCase(bundleName), fileName + ".png");
}
static Texture* Load(const std::string& strbg) {
  return Load("story", "Story/BG/" + strbg);
}
static Sprite* LoadSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName) {
  // One file can hold many sprites; the first whose name matches exactly is taken, and null is
  // returned if there is none.
  for (Asset* part : ResourceMgr::Instance().LoadFromAssetBundleWithSubObject(LowerCase(bundleName), fileName + ".png"))
    if (auto* sprite = dynamic_cast<Sprite*>(part); sprite && sprite->name == imgName) return sprite;
  return nullptr;
}

static void Show(TextureView* widget, Texture* texture, bool pixelPerfect) {
  if (!widget) return;
  // A null texture is stored as well and so clears the old picture. Without pixelPerfect the
  // widget keeps the size it had.
  widget->texture = texture;
  if (pixelPerfect) widget->TakeNativeSize();
}

// "r,g,b" and perhaps more; white with fewer numbers than asked for.
static Colour ColourOf(const std::string& text, std::size_t atLeast) {
  // "0.5, 0, 1" gives {0.5, 0, 1, 1}. Alpha is 1 whatever a fourth number says. atLeast must be 3
  // or more, because three parts are read below.
  const std::vector<std::string> parts = Split(Replaced(text, " ", ""), ',');
  if (parts.size() < atLeast) return kWhite;
  return {Utility::SafeParse(parts[0]), Utility::SafeParse(parts[1]), Utility::SafeParse(parts[2]), 1};
}

// ---- Set-up

template <class F>
void UIStoryBGUnit::EachPicture(F visit) const {
  for (const auto* pool : {&kBGList, &kAddList})
    for (const Part<TextureView>& widget : *pool) visit(*widget);
  for (const auto* pool : {&kBGSpList, &kAddSpList})
    for (const Part<PictureSprite>& widget : *pool) visit(*widget);
}

void UIStoryBGUnit::Init() {
  constexpr int kSpriteWidth = 1280, kSpriteHeight = 960;
  DropCalls();  // what an earlier story had begun
  _index = _addIndex = _indexSp = _addIndexSp = 0;
  EachPicture([](Widget& widget) {
    // Goes through SetColour rather than setting the alpha alone, so that fades still running from
    // the last story end here.
    SetColour(&widget, WithAlpha(widget.colour, 0));
    widget.object().SetLocalPosition({});
  });
  for (const auto* pool : {&kBGList, &kAddList})
    for (const Part<TextureView>& widget : *pool) {
      widget->texture = nullptr;
      FillScreen(*widget);
    }
  for (const auto* pool : {&kBGSpList, &kAddSpList})
    for (const Part<PictureSprite>& widget : *pool) {
      widget->picture = nullptr;
      widget->SetSize(kSpriteWidth, kSpriteHeight);
      // Keeps the second sprite in front of the background sprite.
      widget->depth = pool == &kBGSpList ? 0 : 1;
    }
  BlurOff();
  EndEffects();
  // Init runs for more than one story, but the shader and the drawing callback are installed only
  // the first time. The callback reads the blur values at each drawing, so BlurOn and BlurOff need
  // not touch the widgets.
  if (!std::exchange(m_widgetCallback, true))
    EachPicture([this](Widget& widget) {
      widget.SetShader("Quorven/Widget");
      widget.onDraw = Bound(this, &UIStoryBGUnit::BlurState);
    });

  // An event still waiting would otherwise be run by the next RotateChangeBG that brings none of
  // its own.
  m_BGEvent = {};
  Halt(m_crEye);
  if (kCircleEyeTex) {
    if (!kCircleEyeTex->material) kCircleEyeTex->SetShader("Quorven/Circle");
    if (const ScreenScaler* screen = ScreenScaler::Find())
      kCircleEyeTex->SetSize(screen->ActiveWidth(), screen->ActiveHeight());
    FillScreen(*kCircleEyeTex);
    // Open and with alpha 0, so nothing is seen of the lids until an eye change begins.
    SetLids(kLidsOpen, 0);
  }
  ResetPanelPos();
}

// One that was cut short would go on over the next story.
void UIStoryBGUnit::EndEffects() {
  DisableRotateSpr();
  DisableSecondRotateSpr();
  if (auto* flash = kBGAlphaSpr->Own<AlphaTween>()) flash->SwitchOn(false);
  kBGMoveSpr.Show(false);
  SetColour(kBGSpr.get(), kNothing);
}

// The panels get the opposite of the unit's own depth: with the unit at z 300 they are put at z
// -300.
void UIStoryBGUnit::ResetPanelPos() {
  for (const Part<Panel>* panel : {&kRotationPanel, &kMovePanel}) {
    (*panel)->fixedOrder = kInFrontOfFigures;
    (*panel)->object().SetLocalPosition({0, 0, -object().local().position.z});
  }
}

void UIStoryBGUnit::DisableTexture() {
  // Only the alpha goes; textures and sprites stay on their widgets, unlike in HideTextures and
  // HideSprites.
  EachPicture([](Widget& widget) { SetColour(&widget, WithAlpha(widget.colour, 0)); });
  BlurOff();
}

// Clears just the present entry of each pool. A picture fading out on an earlier entry goes on
// undisturbed.
void UIStoryBGUnit::HideTextures() {
  for (TextureView* widget : {Background(), Added()}) {
    if (!widget) continue;
    SetColour(widget, WithAlpha(widget->colour, 0));
    widget->texture = nullptr;
  }
}
void UIStoryBGUnit::HideSprites() {
  for (PictureSprite* widget : {BackgroundSprite(), AddedSprite()}) {
    if (!widget) continue;
    SetColour(widget, WithAlpha(widget->colour, 0));
    widget->picture = nullptr;
  }
}

// ---- At once

void UIStoryBGUnit::SetTexture(const std::string& bundleName, const std::string& fileName, bool pixelPerfect) {
  // Whole files and sprites lie on different widgets, so the old kind has to be taken away or both
  // would be seen. SetSprite does the same the other way round.
  if (BackgroundSprite() && BackgroundSprite()->picture) HideSprites();
  Show(Background(), Load(bundleName, fileName), pixelPerfect);
  SetColour(Background(), kWhite);
}
void UIStoryBGUnit::SetTexture(const std::string& strbg) {
  Show(Background(), Load(strbg), false);
  SetColour(Background(), kWhite);
}
void UIStoryBGUnit::SetTexture() {
  SetTexture(m_bundlePath, m_fileName, false);
}

void UIStoryBGUnit::SetSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                              bool) {
  if (Background() && Background()->texture) HideTextures();
  // If the sprite is not found the widget keeps its former picture, whereas SetTexture would put
  // null in its place.
  if (Sprite* sprite = LoadSprite(bundleName, fileName, imgName); sprite && BackgroundSprite())
    BackgroundSprite()->picture = sprite;
  SetColour(BackgroundSprite(), kWhite);
}
void UIStoryBGUnit::SetSprite() {
  SetSprite(m_bundlePath, m_fileName, m_imgName, false);
}
void UIStoryBGUnit::SetAddSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                                 bool) {
  // Changes the picture but not its colour; the caller makes it visible.
  if (Sprite* sprite = LoadSprite(bundleName, fileName, imgName); sprite && AddedSprite())
    AddedSprite()->picture = sprite;
}

template <class T>
static void MoveAll(const std::vector<Part<T>>& pool, Vec3 pos) {
  // Moves the whole pool and not just the present entry, so the position also holds for the widget
  // that the next change turns to. A picture that is just leaving jumps there too.
  for (const Part<T>& widget : pool) widget->object().SetLocalPosition(pos);
}

void UIStoryBGUnit::SetTextureWithAddTex(const std::string& bundleName, const std::string& fileName, Vec3 pos) {
  MoveAll(kAddList, pos);
  Show(Added(), Load(bundleName, fileName), true);
  SetColour(Added(), kWhite);
}
void UIStoryBGUnit::SetTextureWithAddTex(const std::string& strbg) {
  Show(Added(), Load(strbg), false);
  SetColour(Added(), kWhite);
}
void UIStoryBGUnit::SetTextureWithAddTex(Vec3 pos) {
  SetTextureWithAddTex(m_bundlePath, m_fileName, pos);
}
void UIStoryBGUnit::SetSpriteWithAddSprite(const std::string& bundleName, const std::string& fileName,
                                           const std::string& imgName, Vec3 pos) {
  MoveAll(kAddSpList, pos);
  SetAddSprite(bundleName, fileName, imgName, false);
  SetColour(AddedSprite(), kWhite);
  // Comes after SetAddSprite, since the size is taken from the picture the widget holds by then.
  if (AddedSprite()) AddedSprite()->TakeNativeSize();
}
void UIStoryBGUnit::SetSpriteWithAddSprite(Vec3 pos) {
  SetSpriteWithAddSprite(m_bundlePath, m_fileName, m_imgName, pos);
}

// ---- Fading

void UIStoryBGUnit::FadeIn(const std::string& strbg, float duration, bool pixelPerfect) {
  Show(Background(), Load(strbg), pixelPerfect);
  Fade(Background(), kClearWhite, kWhite, duration);
}
void UIStoryBGUnit::FadeIn(const std::string& bundleName, const std::string& fileName, float duration,
                           bool pixelPerfect) {
  Show(Background(), Load(bundleName, fileName), pixelPerfect);
  Fade(Background(), kClearWhite, kWhite, duration, 0.01f);
}
void UIStoryBGUnit::FadeInSprite(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                                 float duration, bool) {
  // SetSprite leaves the widget fully white; the Fade that follows makes it clear again in the
  // same call, so the picture does not flash up first.
  SetSprite(bundleName, fileName, imgName, false);
  Fade(BackgroundSprite(), kClearWhite, kWhite, duration);
}
void UIStoryBGUnit::FadeInWithAddTex(const std::string& strbg, float duration) {
  Show(Added(), Load(strbg), false);
  Fade(Added(), kClearWhite, kWhite, duration);
}
void UIStoryBGUnit::FadeInWithAddTex(const std::string& bundleName, const std::string& fileName, float duration,
                                     Vec3 pos) {
  SetTextureWithAddTex(bundleName, fileName, pos);
  Fade(Added(), kClearWhite, kWhite, duration);
}
void UIStoryBGUnit::FadeInWithAddSprite(const std::string& bundleName, const std::string& fileName,
                                        const std::string& imgName, float duration, Vec3 pos) {
  SetSpriteWithAddSprite(bundleName, fileName, imgName, pos);
  Fade(AddedSprite(), kClearWhite, kWhite, duration);
}

// The next picture comes on the next entry of the pool.
template <class T>
void UIStoryBGUnit::FadeAway(const std::vector<Part<T>>& pool, int& index, float duration) {
  // At gives null for an empty pool, so the remainder below never divides by zero.
  T* widget = At(pool, index);
  if (!widget) return;
  // Starts from the present colour, so a picture that was tinted or only half faded in does not
  // jump.
  Fade(widget, widget->colour, kClearWhite, duration);
  // With two widgets the index goes 0, 1, 0. With one it stays 0, and the next picture takes over
  // the very widget that is fading out. The same happens when changes follow each other faster
  // than the pool comes round.
  index = (index + 1) % static_cast<int>(pool.size());
}
void UIStoryBGUnit::FadeOut(float duration) {
  FadeAway(kBGList, _index, duration);
}
void UIStoryBGUnit::FadeOutSprite(float duration) {
  FadeAway(kBGSpList, _indexSp, duration);
}
void UIStoryBGUnit::FadeOutWithAddTex(float duration) {
  FadeAway(kAddList, _addIndex, duration);
}
void UIStoryBGUnit::FadeOutWithAddTexSprite(float duration) {
  FadeAway(kAddSpList, _addIndexSp, duration);
}

void UIStoryBGUnit::ChangeBG(const std::string& bundleName, const std::string& fileName, float duration,
                             bool pixelPerfect) {
  // Has to come before FadeIn, because it moves the index on. The other way round, the new picture
  // would be loaded over the old one and then faded out.
  FadeOut(duration);
  FadeIn(bundleName, fileName, duration, pixelPerfect);
}
void UIStoryBGUnit::ChangeBG(const std::string& bundleName, const std::string& fileName, float duration, Vec3 pos) {
  MoveAll(kBGList, pos);
  ChangeBG(bundleName, fileName, duration, false);
}
void UIStoryBGUnit::ChangeBG(int, const std::string& strbg, float duration, bool pixelPerfect) {
  FadeOut(duration);
  FadeIn(strbg, duration, pixelPerfect);
}
void UIStoryBGUnit::ChangeBG(int type, const std::string& strbg, float duration, Vec3 pos) {
  MoveAll(kBGList, pos);
  ChangeBG(type, strbg, duration, false);
}
void UIStoryBGUnit::ChangeBGSprite(const std::string& bundleName, const std::string& fileName,
                                   const std::string& imgName, float duration, bool pixelPerfect) {
  // The same order as in ChangeBG, for the same reason, with the index of the sprite pool.
  FadeOutSprite(duration);
  FadeInSprite(bundleName, fileName, imgName, duration, pixelPerfect);
}
void UIStoryBGUnit::ChangeBGSprite(const std::string& bundleName, const std::string& fileName,
                                   const std::string& imgName, float duration, Vec3 pos) {
  MoveAll(kBGSpList, pos);
  ChangeBGSprite(bundleName, fileName, imgName, duration, false);
}

// ---- Colours

static void Tint(Widget* widget, Colour color, float duration) {
  if (!widget) return;
  // With a duration of 0 or less the colour is set at once, which also ends a fade in progress.
  if (duration > 0)
    Fade(widget, widget->colour, color, duration);
  else
    SetColour(widget, color);
}
void UIStoryBGUnit::SetBGColor(Colour color, float duration) {
  Tint(Background(), color, duration);
  SetBGColorSprite(color, duration);
}
void UIStoryBGUnit::SetBGColorSprite(Colour color, float duration) {
  Tint(BackgroundSprite(), color, duration);
  Tint(AddedSprite(), color, duration);
}
void UIStoryBGUnit::ShowBackColor(bool bshow) {
  // Runs between fixed ends in 2 seconds, so hiding starts from the full kBGColor even if the
  // colour had not fully come in.
  Fade(kBGSpr.get(), bshow ? kNothing : kBGColor, bshow ? kBGColor : kNothing, 2);
}

// ---- Effects

void UIStoryBGUnit::NameNext(const std::string& bundleName, const std::string& fileName, const std::string& imgName) {
  // There is room for one name. Queued calls read it when they run, not when they are queued, so a
  // second change begun before the first has shown its picture replaces the name for both.
  m_bundlePath = bundleName;
  m_fileName = fileName;
  m_imgName = imgName;
}
void UIStoryBGUnit::ShowNext() {
  if (m_imgName.empty())
    SetTexture();
  else
    SetSprite();
}

void UIStoryBGUnit::BGEventDelay() {
  // The member is emptied before the call. So an event runs once, and one that starts another
  // change can store a new event without losing it.
  if (const auto event = std::exchange(m_BGEvent, {})) event();
}

// Two wipes around the centre: one covers the old picture, the other uncovers the new one.
void UIStoryBGUnit::RotateChangeBG(const std::string& bundleName, const std::string& fileName,
                                   const std::string& imgName, Colour color, bool reverse, float duration) {
  const float half = duration * 0.5f;
  kBGRotateSpr->colour = kBGSecondRotateSpr->colour = color;
  kBGAlphaSpr->colour = WithAlpha(color, 0);
  kBGRotateSpr->invertFill = reverse;
  // The second fill runs backwards, from 1 to 0; inverting it keeps its edge turning the same way
  // as the first.
  kBGSecondRotateSpr->invertFill = !reverse;

  const Curve thereAndBack = {{0, 0}, {0.5f, 1}, {1, 0}}, inSeconds = {{0, 0}, {half, 1}, {duration, 0}};
  // With a duration of 2 the flash is strongest at second 1, the first wipe fills from 0 to 1 and
  // the second empties from 1 to 2. The picture is changed at second 1, between the wipes.
  if (kBGAlphaSpr) TweenOf<AlphaTween>(*kBGAlphaSpr).Start(0, 1, duration, 0, &thereAndBack);
  if (kBGRotateSpr) TweenOf<FillTween>(*kBGRotateSpr).Start(0, 1, half, 0);
  if (kBGSecondRotateSpr) TweenOf<FillTween>(*kBGSecondRotateSpr).Start(1, 0, half, half);
  Fade(kBGSecondRotateSpr.get(), color, WithAlpha(color, 0), duration, 0, &inSeconds);

  NameNext(bundleName, fileName, imgName);
  Later("DisableRotateSpr", half, &UIStoryBGUnit::DisableRotateSpr);
  Later("ShowNext", half, &UIStoryBGUnit::ShowNext);
  // Queued after ShowNext, as the event is to find the new picture in place.
  Later("BGEventDelay", half, &UIStoryBGUnit::BGEventDelay);
  Later("DisableSecondRotateSpr", duration, &UIStoryBGUnit::DisableSecondRotateSpr);
}
void UIStoryBGUnit::RotateChangeBG(const std::string& bundleName, const std::string& fileName,
                                   const std::string& imgName, const std::string& color, bool reverse, float duration,
                                   OnBGChangeEvent bgEvent) {
  m_BGEvent = std::move(bgEvent);
  // Four numbers are needed here: "0,0,0" gives white, while "0,0,0,1" gives black. MoveChangeBG
  // is content with three.
  RotateChangeBG(bundleName, fileName, imgName, ColourOf(color, 4), reverse, duration);
}

static void EndFilling(const Part<AtlasSprite>& sprite) {
  // The tween goes first, or it would fill the sprite again.
  if (auto* tween = sprite->Own<FillTween>()) tween->SwitchOn(false);
  sprite->fill = 0;
}
void UIStoryBGUnit::DisableRotateSpr() {
  EndFilling(kBGRotateSpr);
}
void UIStoryBGUnit::DisableSecondRotateSpr() {
  EndFilling(kBGSecondRotateSpr);
  // Also clears the flash, which shares the end of the effect with the second wipe.
  kBGSecondRotateSpr->colour.a = kBGAlphaSpr->colour.a = 0;
}

// A bar crosses the screen; half-way it covers all of it.
void UIStoryBGUnit::MoveChangeBG(const std::string& moveDir, const std::string& color, const std::string& bundleName,
                                 const std::string& fileName, const std::string& imgName, float duration,
                                 OnBGChangeEvent bgEvent) {
  constexpr float kScreens = 4;  // the length of the bar, and how far it comes from
  m_BGEvent = std::move(bgEvent);
  kBGMoveSpr->colour = ColourOf(color, 3);
  const ScreenScaler* screen = ScreenScaler::Find();
  const int width = screen ? screen->ActiveWidth() : 1280, height = screen ? screen->ActiveHeight() : 720;
  // On a screen of 1280 by 720 across is 5120 and up is 2880. DOWN_UP starts with the middle of
  // the bar at -2880; the bar is 2880 long, so its upper edge is at -1440, well below the screen's
  // edge at -360.
  const float across = kScreens * static_cast<float>(width), up = kScreens * static_cast<float>(height);
  Vec3 from;
  if (moveDir == "DOWN_UP") from = {0, -up, 0};
  if (moveDir == "UP_DOWN") from = {0, up, 0};
  if (moveDir == "LEFT_RIGHT") from = {-across, 0, 0};
  if (moveDir == "RIGHT_LEFT") from = {across, 0, 0};
  // An unknown direction leaves from at zero; then no bar starts and neither picture nor event is
  // queued.
  if (from == Vec3{}) return;

  // The bar is built upright. For the sideways directions it is turned by 90 degrees, so that its
  // long side lies along its path and its width, 1280 in the example, spans the height of 720.
  kBGMoveSpr->object().SetLocalRotation(Euler({0, 0, from.x == 0 ? 0.f : 90.f}));
  kBGMoveSpr->SetSize(width, static_cast<int>(up));
  kBGMoveSpr.Show(true);
  // Going from one side to the exact opposite puts the bar in the middle at half the duration,
  // which is when the calls below change the picture.
  if (kBGMoveSpr) TweenOf<PositionTween>(*kBGMoveSpr).Start(from, -from, duration, 0);

  NameNext(bundleName, fileName, imgName);
  Later("ShowNext", duration * 0.5f, &UIStoryBGUnit::ShowNext);
  Later("BGEventDelay", duration * 0.5f, &UIStoryBGUnit::BGEventDelay);
}

void UIStoryBGUnit::ColorOutChangeBG(const std::string& bundleName, const std::string& fileName,
                                     const std::string& imgName, Colour color, float duration) {
  const Curve thereAndBack = {{0, 0}, {0.5f, 1}, {1, 0}};
  // The colour is full at half the duration, when ShowNext changes the picture behind it, and
  // clear again at the end. ShowBackColor uses the same sprite, so a back colour on show is gone
  // afterwards.
  Fade(kBGSpr.get(), WithAlpha(color, 0), WithAlpha(color, 1), duration, 0, &thereAndBack);
  NameNext(bundleName, fileName, imgName);
  Later("ShowNext", duration * 0.5f, &UIStoryBGUnit::ShowNext);
}

// ---- Eyes that open and close

void UIStoryBGUnit::SetLids(float hardness, float alpha) {
  Material* lids = kCircleEyeTex->material.get();
  // Without a material there are no lids to set; the routines still run and the picture still
  // changes.
  if (!lids) return;
  lids->Set("_Hardness", hardness);
  lids->Set("_Color", WithAlpha(kWhite, alpha));
}

void UIStoryBGUnit::EyeChangeBG(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                                float duration) {
  // Two routines at once would both write to the lids.
  Halt(m_crEye);
  NameNext(bundleName, fileName, imgName);
  kCircleEyeTex->colour = {0, 0, 0, 1};
  Run(Blink(duration), m_crEye);
}
void UIStoryBGUnit::EyeChangeBG(const std::string& bundleName, const std::string& fileName, const std::string& imgName,
                                bool eyeFlag, float duration) {
  Halt(m_crEye);
  NameNext(bundleName, fileName, imgName);
  kCircleEyeTex->colour = {0, 0, 0, 1};
  // Sets the first state of the movement before the picture changes: closed if the eyes are to
  // open, open if they are to close. Here the new picture comes at once in both cases, not
  // half-way as in a blink.
  SetLids(eyeFlag ? 0 : kLidsOpen, 1);
  ShowNext();
  Run(EyeRoutine(eyeFlag, duration), m_crEye);
}

Routine UIStoryBGUnit::Blink(float duration) {
  SetLids(kLidsOpen, 1);
  // Closing and opening take twice the duration each, so a duration of 0.5 makes a blink of about
  // 2 seconds.
  co_yield EyeRoutine(false, 2 * duration);
  ShowNext();
  // EyeRoutine ends with the lids at alpha 0. Without this line the new picture would lie
  // uncovered until the opening begins.
  SetLids(0, 1);
  co_yield NextFrame();
  co_yield EyeRoutine(true, 2 * duration);
}

Routine UIStoryBGUnit::EyeRoutine(bool eyeFlag, float duration) {
  const double end = Clock::GameTime() + duration;
  while (true) {
    // left falls from 1 to 0. With a duration of 2, after half a second it is 0.75: opening has
    // then reached 1.25 of 5 and closing 3.75. The clamp catches the last frame, which passes the
    // end, and a duration of 0 goes straight to the final state.
    const float left = duration > 0 ? Clamp01(static_cast<float>(end - Clock::GameTime()) / duration) : 0;
    SetLids((eyeFlag ? 1 - left : left) * kLidsOpen, 1);
    // Tested after SetLids, so the final position is written before the loop ends.
    if (end < Clock::GameTime()) break;
    co_yield NextFrame();
  }
  // Alpha 0 takes the lids away in both cases, even when the eyes have closed.
  SetLids(eyeFlag ? kLidsOpen : 0, 0);
}

// ---- Blur

void UIStoryBGUnit::BlurOn(float shaderValue) {
  // Only stores the value; it reaches the shader through BlurState when a picture is next drawn.
  m_blurState = true;
  m_blurValue = shaderValue;
}
void UIStoryBGUnit::BlurOff() {
  m_blurState = false;
  m_blurValue = 0;
}
void UIStoryBGUnit::BlurState(Material& mat) const {
  // Written at each drawing, also when the blur is off, since the material would otherwise keep
  // the last distance.
  mat.Set("_Distance", m_blurState ? m_blurValue : 0);
}
