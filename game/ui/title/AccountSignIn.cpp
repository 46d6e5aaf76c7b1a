/*
 * Offers the outside sign-in services that belong to the build's service type and runs a sign-in
 * at one of them. OnCreated sets the offered ones up, so that they can be ready by the first tap;
 * SocialLogin then ends in SocialLoginSuccess, which the derived popup supplies, or in a message
 * naming the service.
 */
#include "game/ui/title/AccountSignIn.h"

#include <algorithm>

#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"

static std::vector<eAccountType> OfferedServices() {
  using enum eAccountType;
  switch (AppMgr::Configuration().m_ServiceType) {
    case Config::eServiceType::Japan:
      return {GOOGLE_PLAY, TWITTER, LINE};
    case Config::eServiceType::Global:
      return {GOOGLE_PLAY, LINE, FACEBOOK};
    case Config::eServiceType::Steam:
      return {FACEBOOK};
    default:
      return {};
  }
}

std::string AccountSignIn::NameOfService(eAccountType type) {
  constexpr int kNames = 300;
  // The names lie in the text table in the order of eAccountType, starting at 300.
  return Text(kNames + +type);
}

void AccountSignIn::ShowServices(const Part<SceneObject>& japan, const Part<SceneObject>& global,
                                 const Part<SceneObject>& steam) {
  const Config::eServiceType service = AppMgr::Configuration().m_ServiceType;
  japan->SwitchOn(service == Config::eServiceType::Japan);
  global->SwitchOn(service == Config::eServiceType::Global);
  steam->SwitchOn(service == Config::eServiceType::Steam);
}

static void SetUp(eAccountType type) {
  SignIn& services = *Services::Current().signIn;
  const std::string key = type == eAccountType::LINE ? AppMgr::Instance().GetLINE_KEY() : "";
  std::function<void()> whenReady;
  // Activation has to wait for the setup, so it is handed over as the callback for when Facebook
  // is ready.
  if (type == eAccountType::FACEBOOK) whenReady = [] { Services::Current().signIn->ActivateApp(); };
  services.Setup(+type, key, whenReady);
}

void AccountSignIn::OnCreated() {
  Base::OnCreated();
  for (const eAccountType type : OfferedServices()) SetUp(type);
}

void AccountSignIn::SocialLogin(eAccountType type) {
  SignIn& services = *Services::Current().signIn;
  // A button for a service that this build doesn't offer, and so never set up here, has no effect.
  if (bClose() || std::ranges::count(OfferedServices(), type) == 0) return;
  if (!services.Ready(+type)) return SetUp(type);  // the next tap will find it

  // These two remember who entered; the others ask each time.
  const bool remembers = type == eAccountType::GOOGLE_PLAY || type == eAccountType::TWITTER;
  // A player who is already known is taken over without asking the service to sign in again.
  if (const auto player = services.CurrentId(+type); remembers && player) return SocialLoginSuccess(type, *player);
  services.Enter(+type, Bound(this, [this, type](bool ok, const std::string& player) {
    // Asked once more, because the answer arrives later and the popup may be closing by then.
    if (bClose()) return;
    // Success without a player's ID is treated as a failure, as there would be nothing to link.
    if (ok && !player.empty())
      SocialLoginSuccess(type, player);
    else
      SocialLoginFailed(type);
  }));
}

void AccountSignIn::SocialLoginFailed(eAccountType type) {
  constexpr int kNotReached = 3090;
  MessagePopup::OK(eTEXTID::OK, Text(kNotReached, {NameOfService(type)}));
}
