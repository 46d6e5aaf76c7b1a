#include <cstddef>
#include <cstdlib>
#include <iterator>
#include <stdexcept>

#include "game/net/records/WireRecords.h"

static std::vector<std::uint8_t> Written(const WireRecord& record, const PktMsgType& value) {
  CallMessage message;
  record.write(message, value);
  return message.bytes();
}

// The first two bytes choose the record, the others are its message. What can be read must come back as it was written.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  CallMessage message(std::vector<std::uint8_t>(data, data + size));
  std::uint16_t choice;
  if (!message.Read(choice)) return 0;
  const WireRecord& record = std::next(WireRecords().begin(), choice % WireRecords().size())->second;
  std::unique_ptr<PktMsgType> value = record.make();
  try {
    if (!record.read(message, *value)) return 0;
  } catch (const std::length_error&) {
    return 0;
  }
  std::vector<std::uint8_t> bytes = Written(record, *value);
  CallMessage again(bytes);
  value = record.make();
  if (!record.read(again, *value) || again.left() > 0 || Written(record, *value) != bytes) std::abort();
  return 0;
}
