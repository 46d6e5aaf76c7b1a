#pragma once
#include "game/data/SharedEnums.h"
#include "game/ui/framework/Screen.h"

struct PktMsgType;

// Signs the player in at an outside service: which ones there are depends on the build's own. What follows is the
// popup's matter.
class AccountSignIn : public FComponent {
  CLASS(AccountSignIn, FComponent)
 public:
  void OnClick_AOSBtn() { SocialLogin(eAccountType::GOOGLE_PLAY); }
  void OnClick_TwitterBtn() { SocialLogin(eAccountType::TWITTER); }
  void OnClick_LineBtn() { SocialLogin(eAccountType::LINE); }
  void OnClick_FacebookBtn() { SocialLogin(eAccountType::FACEBOOK); }

  void OnCreated() override;

 protected:
  // One group of buttons for each kind of build.
  static void ShowServices(const Part<SceneObject>& japan, const Part<SceneObject>& global,
                           const Part<SceneObject>& steam);
  static std::string NameOfService(eAccountType type);
  virtual void SocialLogin(eAccountType type);
  virtual void SocialLoginSuccess(eAccountType type, const std::string& linkid) = 0;  // linkid: the player there

 private:
  void SocialLoginFailed(eAccountType type);
};
OPERATIONS(AccountSignIn, OnClick_AOSBtn, OnClick_TwitterBtn, OnClick_LineBtn, OnClick_FacebookBtn)
