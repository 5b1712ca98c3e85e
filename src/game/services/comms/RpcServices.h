#pragma once
#include "game/services/login/LoginPicker.h"

namespace lumaro {

class IOnlineStatus {
 public:
  virtual ~IOnlineStatus() = default;
  virtual bool IsOnline() const = 0;  // the player may go on
  virtual bool IsMocked() const = 0;  // without a server: what only a server can do is not offered
};

// Who the server, or its stand-in on this device, takes the player for.
struct AuthTicket {
  std::string Clide;  // the player's id
  std::string Ticket;
};

// The game's way to its server for one session. Without a server it answers for itself, and the player is always online.
class RpcServices final : public Object, public IOnlineStatus {
 public:
  Signal<> OnOffline;

  Task<> Connect(Login login);  // and logs in
  bool IsOnline() const override { return ticket.has_value(); }
  bool IsMocked() const override { return endPoint.IsMock(); }
  const std::optional<AuthTicket>& Ticket() const { return ticket; }

 private:
  EndPointConfig endPoint;
  std::optional<AuthTicket> ticket;
};

}  // namespace lumaro
