/*
 * Declares a shared helper for web requests whose outcome reaches listeners by callback.
 */
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class WebRequest;

// Sends a request and tells its listeners how it went.
class WWWHelper : public Component {
  CLASS(WWWHelper, Component)
 public:
  NESTED_ENUM(RequestState, std::int32_t, Waiting, Reading, Done)
  using Listener = std::function<void(WebRequest& request, bool ok)>;

  static WWWHelper& Instance();

  // Entries stay after a request, and each hears of every request, not just its own.
  std::vector<Listener> OnHttpRequest;
  // The latest request, emptied once it has ended and its listeners were told.
  std::shared_ptr<WebRequest> www;

  void get(const std::string& address);
  void post(const std::string& address, const std::vector<std::pair<std::string, std::string>>& fields);
  RequestState GetState() const { return RequestState::Waiting; }

 private:
  Routine WaitForEnd(std::shared_ptr<WebRequest> request);
};
