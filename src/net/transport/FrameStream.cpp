#include "net/transport/FrameStream.h"

#include <asio/executor_work_guard.hpp>
#include <asio/read.hpp>
#include <asio/write.hpp>
#include <thread>

#include "net/transport/Frames.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro::net {

asio::io_context& SocketThread() {
  static struct Running {
    // Initialised first, so that the TLS library is still there when the last socket closes.
    const int tlsReady = OPENSSL_init_ssl(0, nullptr);
    // Never destroyed, because its destructor would wait for a name look-up that hangs.
    asio::io_context& context = *new asio::io_context;
    asio::executor_work_guard<asio::io_context::executor_type> staysWhenIdle{context.get_executor()};
    std::thread thread{[this] { context.run(); }};
    ~Running() {
      context.stop();
      thread.join();
    }
  } running;
  return running.context;
}

int ListenAt(asio::ip::tcp::acceptor& listener, const std::string& host, int port) {
  const asio::ip::tcp::endpoint place(asio::ip::make_address_v4(host), static_cast<std::uint16_t>(port));
  listener.open(place.protocol());
  // Otherwise a restarted game could not use the port at once.
  listener.set_option(asio::ip::tcp::acceptor::reuse_address(true));
  listener.bind(place);
  listener.listen();
  return listener.local_endpoint().port();
}

static constexpr std::size_t kFirstPiece = 64 << 10;  // bytes

FrameStream::FrameStream(std::shared_ptr<asio::ssl::context> tlsContext, std::int32_t largestFrame)
    : context(std::move(tlsContext)), largestFrame(largestFrame) {
  if (context) tls.emplace(socket, *context);
}

void FrameStream::Open(asio::ssl::stream_base::handshake_type side) {
  asio::error_code ignored;
  socket.set_option(asio::ip::tcp::no_delay(true), ignored);  // sends a frame at once instead of waiting for more data
  auto opened = [this, self = shared_from_this()](const asio::error_code& error) {
    if (error || closed) return Close(error.message());
    OnOpened();
    ReadNext();
  };
  if (!tls) return opened({});
  ListenBelowTls();
  tls->async_handshake(side, opened);
}

// ---- Reading

// TLS passes data on once a whole record has arrived. One of the usual 16 KB takes ten seconds on a slow line.
void FrameStream::ListenBelowTls() {
  BIO* const encrypted = SSL_get_rbio(tls->native_handle());
  BIO_set_callback_arg(encrypted, reinterpret_cast<char*>(this));
  BIO_set_callback_ex(
      encrypted, [](BIO* from, int operation, const char*, std::size_t, int, long, int result, std::size_t*) -> long {
        const bool hasRead = operation == (BIO_CB_READ | BIO_CB_RETURN) && result > 0;
        if (hasRead) reinterpret_cast<FrameStream*>(BIO_get_callback_arg(from))->OnBytesArrived();
        return result;
      });
}

// Reads this many bytes. The memory grows with the received bytes, whatever length the other side announced.
void FrameStream::Read(std::size_t wanted, void (FrameStream::*then)()) {
  const std::size_t arrived = incoming.size();
  const std::size_t piece = std::min(wanted - arrived, std::max(arrived, kFirstPiece));
  incoming.resize(arrived + piece);
  // Called while the piece is incomplete, because it takes long on a slow line.
  auto partArrived = [this, self = shared_from_this()](const asio::error_code& error, std::size_t count) {
    if (count > 0) OnBytesArrived();
    return asio::transfer_all()(error, count);
  };
  auto pieceArrived = [this, self = shared_from_this(), wanted, then](const asio::error_code& error, std::size_t) {
    const bool hungUp = error == asio::error::eof || error == asio::ssl::error::stream_truncated;
    if (error || closed) return Close(hungUp ? "Stream has disconnected" : error.message());
    OnBytesArrived();
    if (incoming.size() < wanted) Read(wanted, then);
    else (this->*then)();
  };
  const auto place = asio::buffer(incoming.data() + arrived, piece);
  if (tls) asio::async_read(*tls, place, partArrived, pieceArrived);
  else asio::async_read(socket, place, partArrived, pieceArrived);
}

void FrameStream::ReadNext() {
  if (closed) return;
  incoming.clear();
  Read(FRAME_LENGTH_SIZE, &FrameStream::ReadBody);
}

void FrameStream::ReadBody() {
  const std::int32_t length = NetworkUtils::byteArrayToInt(incoming);
  if (length < 0 || length > largestFrame) return Close(Concat("A frame of ", length, " bytes was announced"));
  incoming.clear();
  Read(length, &FrameStream::TakeBody);
}

void FrameStream::TakeBody() { OnFrame(std::exchange(incoming, {})); }

// ---- Writing

void FrameStream::Write(Bytes bytes) {
  if (closed || closeWhenWritten) return;
  outgoing.push_back(std::move(bytes));
  if (outgoing.size() == 1) WriteFirst();
}

void FrameStream::WriteFirst() {
  auto written = [this, self = shared_from_this()](const asio::error_code& error, std::size_t) {
    if (error || closed) return Close(error.message());
    outgoing.pop_front();
    if (!outgoing.empty()) WriteFirst();
    else if (closeWhenWritten) Close();
    else OnAllWritten();
  };
  if (tls) asio::async_write(*tls, asio::buffer(outgoing.front()), written);
  else asio::async_write(socket, asio::buffer(outgoing.front()), written);
}

void FrameStream::CloseWhenWritten() {
  closeWhenWritten = true;
  if (outgoing.empty()) Close();
}

void FrameStream::Close(const std::string& reason) {
  if (std::exchange(closed, true)) return;
  asio::error_code ignored;
  socket.close(ignored);
  OnClosed(reason);
}

}  // namespace lumaro::net
