-- The schema of the messages, for scripts that want to read it: parser.text("login.proto")
local ScriptSchema = import "ScriptSchema"

return {
    files = function() return ScriptSchema.Files end,
    text = function(file) return ScriptSchema.Text(file) end,
}
