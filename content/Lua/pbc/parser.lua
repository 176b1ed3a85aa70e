-- The schema of the messages, for scripts that want to read it: parser.text("login.proto")
return { text = import("LuaHelper").GetProtoText }
