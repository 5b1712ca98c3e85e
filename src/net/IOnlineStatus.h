#pragma once

namespace lumaro {

// Whether the session has a server, for all who only need to know that.
class IOnlineStatus {
 public:
  virtual ~IOnlineStatus() = default;
  virtual bool IsOnline() const = 0;  // the player may go on
  virtual bool IsMocked() const = 0;  // without a server: what only a server can do is not offered

  // Each change, and the first outcome of every attempt to connect.
  Signal<> OnOnline, OnOffline;
};

}  // namespace lumaro
