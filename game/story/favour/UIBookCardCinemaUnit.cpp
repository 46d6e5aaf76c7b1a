/*
 * Shows one character as two picture layers, body and face, each with a front and a back widget so
 * that an old picture can fade under a new one. The BookCardUnit functions make the object and
 * build it for either textures or sprites, which stays fixed in m_sprites. Picture changes load
 * through caches, swap the front widget's picture and, for a cross-fade, start the colour tweens.
 * The outer object carries place, movement and shaking, while kUnitObj inside it carries scale and
 * visibility. Nothing but the factories builds the widgets, so they must run before the other
 * methods.
 */
#include "game/story/favour/UIBookCardCinemaUnit.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/ui/framework/TweenExtensions.h"

REGISTER_CLASS(UIBookCardCinemaUnit)

constexpr int kUsualDepth = 2;
// kClearWhite and kWhite differ in alpha alone, so a fade between them keeps the picture's
// colours. kNothing is black as well as clear, so fades from or to it darken the picture too.
constexpr Colour kWhite{1, 1, 1, 1}, kClearWhite{1, 1, 1, 0}, kGrey{0.5f, 0.5f, 0.5f, 1}, kNothing{0, 0, 0, 0};

// ---- Made

static UIBookCardCinemaUnit* MakeUnit(const std::string& unitName, SceneObject* parent) {
  return NewObject(unitName, parent)->Attach<UIBookCardCinemaUnit>();
}
UIBookCardCinemaUnit* BookCardUnit::CreateBookCardUnit(const std::string& unitName, const std::string& texPath,
                                                       SceneObject* parent) {
  return CreateBookCardUnit(unitName, texPath, kUsualDepth, parent);
}
UIBookCardCinemaUnit* BookCardUnit::CreateBookCardUnit(const std::string& unitName, const std::string& texPath,
                                                       int depth, SceneObject* parent) {
  UIBookCardCinemaUnit* unit = MakeUnit(unitName, parent);
  unit->InitBookUnit(texPath, depth, eBookUnitTex::BODY);
  return unit;
}
UIBookCardCinemaUnit* BookCardUnit::CreateBookCardUnitWithSprite(const std::string& unitName,
                                                                 const std::string& texPath, const std::string& imgName,
                                                                 SceneObject* parent) {
  UIBookCardCinemaUnit* unit = MakeUnit(unitName, parent);
  unit->InitBookSpirteUnit(texPath, imgName, kUsualDepth, eBookUnitTex::BODY);
  return unit;
}

void UIBookCardCinemaUnit::InitBookUnit(const std::string& filePath, int depth, eBookUnitTex target) {
  Build(depth, false);
  ChangeUnitTexture(filePath, target);
}
void UIBookCardCinemaUnit::InitBookSpirteUnit(const std::string& filePath, const std::string& imgName, int depth,
                                              eBookUnitTex) {
  Build(depth, true);
  ChangeUnitSprite(filePath, imgName, eBookUnitTex::BODY);
}

void UIBookCardCinemaUnit::Build(int depth, bool sprites) {
  m_sprites = sprites;
  m_tweenPos = object().Attach<PositionTween>();
  // The tween stays off until MoveTo() needs it; SetUnitPos() relies on its being there.
  m_tweenPos->SwitchOn(false);
  kUnitObj = NewObject(object().name, &object());
  if (sprites) {
    m_body = Build<PictureSprite>("BodySp_", depth);
    // One step deeper in number than the body, so the face is drawn over it.
    m_face = Build<PictureSprite>("FaceSp_", depth + 1);
  } else {
    m_body = Build<TextureView>("BodyTex_", depth);
    m_face = Build<TextureView>("FaceTex_", depth + 1);
  }
  object().SetLayer(+eLayer::UI);
}
template <class W>
UIBookCardCinemaUnit::Layers UIBookCardCinemaUnit::Build(const char* name, int depth) {
  auto build = [&](const char* number) {
    W* widget = NewObject(std::string(name) + number, kUnitObj.get())->Attach<W>();
    widget->depth = depth;
    // Widgets start hidden, as they have no picture yet; Change() and Exchange() switch them on.
    // The colour tween must be attached here, because Tween() uses it without a check.
    widget->SwitchOn(false);
    widget->object().template Attach<ColourTween>()->SwitchOn(false);
    return widget;
  };
  W* front = build("0");
  return {front, build("1")};
}

// ---- Its layers

const UIBookCardCinemaUnit::Layers* UIBookCardCinemaUnit::Find(eBookUnitTex target) const {
  return target == eBookUnitTex::BODY ? &m_body : target == eBookUnitTex::FACE ? &m_face : nullptr;
}
UIBookCardCinemaUnit::Layers UIBookCardCinemaUnit::Of(const std::string& imgName, eBookUnitTex target) const {
  // An image name serves here as a sign of the kind: sprite units answer to a filled name, texture
  // units to an empty one. For a sprite unit "" gives empty layers and "smile" gives the real
  // ones, whether or not it has a picture called that. Callers skip empty layers, so a mismatch
  // changes nothing.
  const Layers* found = imgName.empty() == m_sprites ? nullptr : Find(target);
  return found ? *found : Layers();
}
TextureView* UIBookCardCinemaUnit::GetCurrentTaeget(eBookUnitTex target) const {
  // Null for a unit made of sprites, since its front widget is of the other type. A target other
  // than FACE means the body.
  return dynamic_cast<TextureView*>((target == eBookUnitTex::FACE ? m_face : m_body).front.get());
}
PictureSprite* UIBookCardCinemaUnit::GetCurrentTarget(eBookUnitTex target) const {
  return dynamic_cast<PictureSprite*>((target == eBookUnitTex::FACE ? m_face : m_body).front.get());
}

// ---- Pictures

std::string UIBookCardCinemaUnit::FilePathToFileName(const std::string& filePath) {
  // Spaces are dropped here just as in the load functions, so the name compared and cached belongs
  // to the path that is loaded.
  return Utility::GetNameFromPath(Replaced(filePath, " ", ""));
}
static std::string PackageOf(const std::string& path) {
  return path.find('/') == std::string::npos ? "" : LowerCase(Utility::GetFolderFromPath(path));
}
Texture* UIBookCardCinemaUnit::LoadBookUnitTexture(const std::string& path) {
  const std::string clean = Replaced(path, " ", "");
  return ResourceMgr::Instance().LoadFromAssetBundle<Texture>(PackageOf(clean), clean + ".png");
}
Sprite* UIBookCardCinemaUnit::LoadBookUnitSprite(const std::string& path, const std::string& imgName) {
  const std::string clean = Replaced(path, " ", "");
  // A picture file holds several sprites; the one with exactly this name is taken, and null is
  // returned if there is none.
  for (Asset* part : ResourceMgr::Instance().LoadFromAssetBundleWithSubObject(PackageOf(clean), clean + ".png"))
    if (auto* sprite = dynamic_cast<Sprite*>(part); sprite && sprite->name == imgName) return sprite;
  return nullptr;
}
Texture* UIBookCardCinemaUnit::AddTexture(const std::string& filePath, eBookUnitTex target) {
  auto& cache = target == eBookUnitTex::FACE ? m_dicFaceTextures : m_dicBodyTextures;
  // The key is the file's name without its folders, so textures for one layer of a unit need
  // distinct names. A failed load is kept as null and isn't tried again unless the entry is
  // dropped.
  const auto [known, isNew] = cache.try_emplace(FilePathToFileName(filePath));
  if (isNew) known->second = LoadBookUnitTexture(filePath);
  return known->second.get();
}
Sprite* UIBookCardCinemaUnit::AddSprite(const std::string& filePath, const std::string& imgName, eBookUnitTex target) {
  auto& cache = target == eBookUnitTex::FACE ? m_dicFaceSprites : m_dicBodySprites;
  // Keyed by the sprite's name alone, without its file: once "smile" is loaded for a layer, a
  // "smile" from another file gives the first one again.
  const auto [known, isNew] = cache.try_emplace(imgName);
  if (isNew) known->second = LoadBookUnitSprite(filePath, imgName);
  return known->second.get();
}

// Both kinds of widgets show their picture in the same way.
static Ref<Texture>& PictureOf(TextureView& widget) {
  return widget.texture;
}
static Ref<Sprite>& PictureOf(PictureSprite& widget) {
  return widget.picture;
}
static bool Shows(const Texture* texture, const std::string& name) {
  // A texture's name keeps its extension: "hero" matches a texture called "hero.png". Sprite names
  // have none.
  return texture && texture->name == name + ".png";
}
static bool Shows(const Sprite* sprite, const std::string& name) {
  return sprite && sprite->name == name;
}

template <class W, class P>
static void Change(W* front, P* picture, const std::string& name) {
  // A picture that is shown already is left alone, with its size and switch. A null picture isn't
  // refused: it replaces the old one.
  if (!front || Shows(PictureOf(*front).get(), name)) return;
  PictureOf(*front) = picture;
  front->TakeNativeSize();
  front->SwitchOn(true);
}
// False when it is shown already.
template <class W, class P>
static bool Exchange(W* front, W* back, P* picture, const std::string& name) {
  if (!front || !back || Shows(PictureOf(*front).get(), name)) return false;
  // The old picture must move to the back before the front is overwritten. The front then starts
  // clear and the back opaque, so the view looks unchanged until the tweens begin.
  PictureOf(*back) = PictureOf(*front);
  PictureOf(*front) = picture;
  front->colour.a = 0;
  back->colour.a = 1;
  for (W* widget : {front, back}) {
    widget->SwitchOn(true);
    widget->TakeNativeSize();
  }
  return true;
}

void UIBookCardCinemaUnit::ChangeUnitTexture(const std::string& filePath, eBookUnitTex target) {
  auto* front = dynamic_cast<TextureView*>(Of("", target).front.get());
  if (front) Change(front, AddTexture(filePath, target), FilePathToFileName(filePath));
}
void UIBookCardCinemaUnit::ChangeUnitSprite(const std::string& filePath, const std::string& imgName,
                                            eBookUnitTex target) {
  auto* front = dynamic_cast<PictureSprite*>(Of(imgName, target).front.get());
  if (front) Change(front, AddSprite(filePath, imgName, target), imgName);
}
void UIBookCardCinemaUnit::CrossFadeUnitTexture(const std::string& filePath, float fadeTime, eBookUnitTex target) {
  const Layers layers = Of("", target);
  auto *front = dynamic_cast<TextureView*>(layers.front.get()), *back = dynamic_cast<TextureView*>(layers.back.get());
  // AddTexture() is an argument, so it runs even if Exchange() then finds the picture shown
  // already; the cache keeps that cheap. A false result also spares a needless fade.
  if (front && Exchange(front, back, AddTexture(filePath, target), FilePathToFileName(filePath)))
    CrossFade(fadeTime, "", target);
}
void UIBookCardCinemaUnit::CrossFadeUnitSprite(const std::string& filePath, const std::string& imgName, float fadeTime,
                                               eBookUnitTex target) {
  const Layers layers = Of(imgName, target);
  auto *front = dynamic_cast<PictureSprite*>(layers.front.get()),
       *back = dynamic_cast<PictureSprite*>(layers.back.get());
  if (front && Exchange(front, back, AddSprite(filePath, imgName, target), imgName))
    CrossFade(fadeTime, imgName, target);
}
void UIBookCardCinemaUnit::SetBookUnitTexture(const std::string& filePath, bool fade, eBookUnitTex target) {
  // The second argument's type picks the overload: true fades in the default time, 0.5f in half a
  // second. A plain 1 or 0.5 fits both equally and doesn't compile.
  if (fade)
    CrossFadeUnitTexture(filePath, m_DefailtFadeTime, target);
  else
    ChangeUnitTexture(filePath, target);
}
void UIBookCardCinemaUnit::SetBookUnitTexture(const std::string& filePath, float fadeTime, eBookUnitTex target) {
  CrossFadeUnitTexture(filePath, fadeTime, target);
}
void UIBookCardCinemaUnit::SetBookUnitSprite(const std::string& filePath, const std::string& imgName, bool fade,
                                             eBookUnitTex target) {
  if (fade)
    CrossFadeUnitSprite(filePath, imgName, m_DefailtFadeTime, target);
  else
    ChangeUnitSprite(filePath, imgName, target);
}
void UIBookCardCinemaUnit::SetBookUnitSprite(const std::string& filePath, const std::string& imgName, float fadeTime,
                                             eBookUnitTex target) {
  CrossFadeUnitSprite(filePath, imgName, fadeTime, target);
}

// ---- Colours. Without a first colour they go on from the present one.

static void Tween(const Ref<ImageWidget>& widget, const Colour* from, Colour to, float duration) {
  // Going on from the present colour lets a new fade take over from an unfinished one without a
  // jump.
  if (widget) widget->Own<ColourTween>()->Start(from ? *from : widget->colour, to, duration);
}

void UIBookCardCinemaUnit::CrossFade(float duration, const std::string& imgName, eBookUnitTex target) {
  if (target == eBookUnitTex::NONE) return;
  for (const eBookUnitTex layer : {eBookUnitTex::BODY, eBookUnitTex::FACE}) {
    // A face changes by itself, but a change of the body fades the face in again along with it.
    if (target == eBookUnitTex::FACE && layer == eBookUnitTex::BODY) continue;
    const Layers layers = Of(imgName, layer);
    Tween(layers.front, &kClearWhite, kWhite, duration);
    Tween(layers.back, nullptr, kClearWhite, duration);
  }
}
void UIBookCardCinemaUnit::Fade(const std::string& imgName, const Colour* from, Colour to, float duration) {
  // Only the front widgets take part; the back ones matter during a cross-fade and are handled
  // there.
  Tween(Of(imgName, eBookUnitTex::BODY).front, from, to, duration);
  Tween(Of(imgName, eBookUnitTex::FACE).front, from, to, duration);
}
void UIBookCardCinemaUnit::SetColor(const std::string& imgName, Colour colour, float duration) {
  Fade(imgName, nullptr, colour, duration);
}
void UIBookCardCinemaUnit::SetColor(const std::string& imgName, Colour colour) {
  for (const eBookUnitTex target : {eBookUnitTex::BODY, eBookUnitTex::FACE})
    if (const Ref<ImageWidget> front = Of(imgName, target).front) front->colour = colour;
}
void UIBookCardCinemaUnit::Talk(const std::string& imgName, float duration) {
  SetColor(imgName, kWhite, duration);
}
void UIBookCardCinemaUnit::Listen(const std::string& imgName, float duration) {
  SetColor(imgName, kGrey, duration);
}
void UIBookCardCinemaUnit::Stand(const std::string& imgName, float duration) {
  SetColor(imgName, kWhite, duration);
}
void UIBookCardCinemaUnit::FadeIn(const std::string& imgName, float duration) {
  Fade(imgName, &kClearWhite, kWhite, duration);
}
void UIBookCardCinemaUnit::FadeOut(const std::string& imgName, float duration) {
  Fade(imgName, nullptr, kClearWhite, duration);
}
void UIBookCardCinemaUnit::FadeInBlack(const std::string& imgName, float duration) {
  Fade(imgName, &kNothing, kWhite, duration);
}
void UIBookCardCinemaUnit::FadeOutBlack(const std::string& imgName, float duration) {
  Fade(imgName, nullptr, kNothing, duration);
}
void UIBookCardCinemaUnit::FadeIn(float duration) {
  // Any filled name would do: it merely makes Of() accept a sprite unit.
  FadeIn(m_sprites ? "sprites" : "", duration);
}
void UIBookCardCinemaUnit::FadeOut(float duration) {
  FadeOut(m_sprites ? "sprites" : "", duration);
}

// ---- Places

void UIBookCardCinemaUnit::SetPosistion(const std::string& imgName, Vec3 position, eBookUnitTex target) {
  const Layers layers = Of(imgName, target);
  // Both widgets move together, or the old and new pictures would lie apart during a cross-fade.
  for (const Ref<ImageWidget>& widget : {layers.front, layers.back})
    if (widget) widget->object().SetLocalPosition(position);
}
Vec3 UIBookCardCinemaUnit::GetMovePosition(float slot) {
  constexpr float kSlot = 256;
  // Slots are counted from the centre: 2 lies at x = 512 and -1.5 at x = -384.
  return {slot * kSlot, 0, 0};
}
void UIBookCardCinemaUnit::SetUnitPos(float slot) {
  // A move still under way has to stop first, or it would carry the unit off its new place again.
  m_tweenPos->SwitchOn(false);
  object().SetLocalPosition(GetMovePosition(slot));
}
void UIBookCardCinemaUnit::MoveTo(float slot, float duration) {
  // Starts wherever the unit is now, so a second move may interrupt the first.
  SetTweenPosition(*m_tweenPos, object().local().position, GetMovePosition(slot), duration, 0);
}
void UIBookCardCinemaUnit::SetCharLocalScale(float scale) {
  // Scales the inner object, so slots and movement of the outer one keep their measure.
  kUnitObj->SetLocalScale(Vec3::One() * scale);
}
void UIBookCardCinemaUnit::SetBookUnitTextureSize(eBookUnitTex target) {
  if (TextureView* widget = GetCurrentTaeget(target)) widget->TakeNativeSize();
}
void UIBookCardCinemaUnit::SetBookUnitTextureSize(int width, int height, eBookUnitTex target) {
  if (TextureView* widget = GetCurrentTaeget(target)) widget->SetSize(width, height);
}
bool UIBookCardCinemaUnit::BookUnitActiveSelf() const {
  return kUnitObj && kUnitObj->ownSwitch();
}
void UIBookCardCinemaUnit::SetBookUnitActive(bool visible) {
  if (kUnitObj) kUnitObj->SwitchOn(visible);
}

// ---- Shaking

void UIBookCardCinemaUnit::PlayShakeCard(float amount) {
  m_shakeAmount = amount;
  // A shake that is running just takes the new strength. Starting another would take a shaken
  // place for the origin, and the unit would drift.
  if (!Running(m_crShake)) Run(Shaking(), m_crShake);
}
void UIBookCardCinemaUnit::StopShakeCard() {
  // The origin is valid only once a shake has run; without this check a stop alone would send the
  // unit to an old place.
  if (!Running(m_crShake)) return;
  Halt(m_crShake);
  object().SetLocalPosition(m_shakeOriginPos);
}
Routine UIBookCardCinemaUnit::Shaking() {
  // Taken once, and each frame's shift is added to it rather than to the last place, so the shifts
  // don't add up. For the same reason a place set during the shake doesn't last.
  m_shakeOriginPos = object().local().position;
  while (true) {
    const Vec2 shift = Random::InUnitDisc() * m_shakeAmount;
    object().SetLocalPosition(m_shakeOriginPos + Vec3{shift.x, shift.y, 0});
    co_yield NextFrame();
  }
}
