/*
 * Runs web requests as coroutines on one kept scene object, and tells the listeners when each has
 * ended.
 */
#include "game/app/WWWHelper.h"

#include "engine/net/WebRequest.h"
#include "engine/scene/Scenes.h"

REGISTER_CLASS(WWWHelper)

WWWHelper& WWWHelper::Instance() {
  static Ref<WWWHelper> current;
  if (current) return *current;
  SceneObject* holder = NewObject("WWWHelper");
  Scenes::Keep(*holder);
  current = holder->Attach<WWWHelper>();
  return *current;
}

void WWWHelper::get(const std::string& address) {
  www = Web::Get(address);
  Run(WaitForEnd(www));
}

void WWWHelper::post(const std::string& address, const std::vector<std::pair<std::string, std::string>>& fields) {
  www = Web::PostForm(address, fields);
  Run(WaitForEnd(www));
}

// Holds its own share of the request, so a later get or post may replace www meanwhile.
Routine WWWHelper::WaitForEnd(std::shared_ptr<WebRequest> request) {
  while (!request->done()) co_yield NextFrame();
  std::vector<Listener> listeners = OnHttpRequest;  // one may leave meanwhile
  for (const Listener& listener : listeners) listener(*request, request->error().empty());
  if (www == request) www.reset();
}
