-- Messages as tables: protobuf.encode("vesk.proto.msg.ChatContent", { content = "hi" })
-- The client knows them all, so nothing has to be registered.
protobuf = require "pb"
return protobuf
