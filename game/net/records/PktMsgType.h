#pragma once

// Base of every wire record.
struct PktMsgType {
  virtual ~PktMsgType();
};
