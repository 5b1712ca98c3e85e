#pragma once
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/read.hpp>
#include <asio/write.hpp>

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "model/rpc.userservice.h"
#include "model/vantor.commands/session.fwd.h"
#include "net/transport/Frames.h"

namespace lumaro::net {

// A second player for tests: a new account on a server that runs in another program. Each call waits for its answer.
class OtherPlayer {
 public:
  explicit OtherPlayer(int port) {
    using namespace rpc::userservice;
    line.connect({asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(port)});
    auto request = New<BaseReq>();
    request->type = ReqRepType::AllInOneLogin;
    request->reqAllInOneLogin = New<ReqAllInOneLogin>();
    const auto login = FromBytes<BaseResp>(Exchange("userservice", *request))->respAllInOneLogin;
    clide = login->clide;
    ticket = login->authenticationTicket;
  }
  const std::string& Clide() const { return clide; }

  template <class RpcType>
  void Call(const std::string& service, RpcType type, const ProtoItem& body) {
    auto request = New<rpc::Request>();
    request->rpcType = static_cast<int>(type);
    request->body = ToBytes(body);
    auto batch = New<BatchRequest>();
    batch->requests.Add(request);
    const auto answer = FromBytes<BatchResponse>(Exchange(service, *batch));
    if (answer->responses.size() != 1 || answer->responses[0].error)
      throw Error("The server has refused the other player");
  }

 private:
  Bytes Exchange(const std::string& service, const ProtoItem& payload) {
    auto header = New<ClientServerMessageHeader>();
    header->service = service;
    header->tokenid = Concat(clide, "-", ++calls);
    header->clide = clide;
    header->authentication = ticket;
    asio::write(line, asio::buffer(BuildFrame(*header, ToBytes(payload))));
    std::uint32_t length = 0;
    asio::read(line, asio::buffer(&length, FRAME_LENGTH_SIZE));
    Bytes body(ntohl(length));
    asio::read(line, asio::buffer(body));
    return DecodeMessageData(body).payload;
  }

  asio::io_context sockets;
  asio::ip::tcp::socket line{sockets};
  std::string clide, ticket;
  int calls = 0;
};

}  // namespace lumaro::net
