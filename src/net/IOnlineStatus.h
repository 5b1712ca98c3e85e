#pragma once

namespace lumaro {

// Tells whether the session has a connection to the server.
class IOnlineStatus {
 public:
  virtual ~IOnlineStatus() = default;
  virtual bool IsOnline() const = 0;  // the player can continue to play
  virtual bool IsMocked() const = 0;  // there is no server, so features that need one are not offered

  // Dispatched at each change, and after the first result of every attempt to connect.
  Signal<> OnOnline, OnOffline;
};

}  // namespace lumaro
