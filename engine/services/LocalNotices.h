#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"

struct LocalNotice {
  std::string title, text;
  DateTime due;  // local time
  std::string channel;
};

struct NoticeChannel {
  std::string id, name, importance, description;
};

// Notices that the device shows while the program is away.
class LocalNotices {
 public:
  virtual ~LocalNotices() = default;
  std::function<void(const LocalNotice&)> onDelivered;  // one that came due while the program runs
  virtual void AddChannel(NoticeChannel channel) = 0;
  virtual void Schedule(LocalNotice notice) = 0;
  virtual void CancelAll() = 0;
};

// Keeps them and shows none.
class KeptNotices : public LocalNotices {
 public:
  static KeptNotices& Current();
  std::vector<NoticeChannel> channels;
  std::vector<LocalNotice> scheduled;  // not cancelled yet
  int cancels = 0;

  void AddChannel(NoticeChannel channel) override { channels.push_back(std::move(channel)); }
  void Schedule(LocalNotice notice) override { scheduled.push_back(std::move(notice)); }
  void CancelAll() override;
};
