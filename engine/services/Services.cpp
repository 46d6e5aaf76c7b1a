/*
 * Holds one implementation of each outside service, local ones at first, and a queue of answers
 * that ReadInput runs.
 */
#include "engine/services/Services.h"

REGISTER_ENGINE_PART(Services, Services)

Services::Services()
    : store(std::make_unique<LocalStore>()),
      push(std::make_unique<LocalPush>()),
      notices(std::make_unique<KeptNotices>()),
      analytics(std::make_unique<KeptAnalytics>()),
      signIn(std::make_unique<LocalSignIn>()),
      share(std::make_unique<KeptShare>()) {}

Services& Services::Current() {
  return Engine::Current().Part<Services>();
}

void Services::Later(std::function<void()> answer) {
  answers_.push_back(std::move(answer));
}

void Services::ReadInput() {
  // The queue is emptied first, so an answer that calls Later waits for the next ReadInput.
  for (auto& answer : std::exchange(answers_, {})) answer();
}
