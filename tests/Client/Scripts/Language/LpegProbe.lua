-- Prints the same here as with the native module. After a change: lua5.1 LpegProbe.lua > LpegProbe.txt
local lpeg = require "lpeg"
local P, S, R, V, B = lpeg.P, lpeg.S, lpeg.R, lpeg.V, lpeg.B
local C, Carg, Cb, Cc, Cf, Cg, Cmt, Cp, Cs, Ct = lpeg.C, lpeg.Carg, lpeg.Cb, lpeg.Cc, lpeg.Cf, lpeg.Cg, lpeg.Cmt, lpeg.Cp, lpeg.Cs, lpeg.Ct

local function text(value)
    if type(value) ~= "table" then
        return type(value) == "string" and "'" .. value .. "'" or tostring(value)
    end
    local parts = {}
    for key, inner in pairs(value) do
        parts[#parts + 1] = tostring(key) .. "=" .. text(inner)
    end
    table.sort(parts)
    return "{" .. table.concat(parts, " ") .. "}"
end

local function list(...)
    local parts = {}
    for i = 1, select("#", ...) do
        parts[i] = text((select(i, ...)))
    end
    return table.concat(parts, " ")
end

local function show(name, ...)
    print(name .. ": " .. list(...))
end

-- Errors without where they were raised, which depends on the interpreter.
local function outcome(ran, ...)
    if ran then
        return list(...)
    end
    local reason = text((...)):gsub("^'%S-:%d+: ", "'"):gsub("^'%[string.-%]:%d+: ", "'"):gsub("bad argument #%d to '.-' %((.*)%)", "%1")
    return "error " .. reason
end

-- One pattern, and what it makes of each text.
local function try(name, pattern, ...)
    local results = {}
    for i = 1, select("#", ...) do
        results[i] = outcome(pcall(lpeg.match, pattern, (select(i, ...))))
    end
    print(name .. ": " .. table.concat(results, " | "))
end

local function build(name, make)
    print(name .. ": " .. outcome(pcall(function() return lpeg.type(make()) end)))
end

-- Patterns

try("text", "ab", "ab", "abc", "a", "")
try("count", P(2), "ab", "a")
try("fewer than", P(-2), "ab", "a")
try("truth", P(true) * 1 + false, "ab", "")
try("set", S"ab-" ^ 1, "ba-x", "x")
try("range", R("az", "09") ^ 1, "a9Z", "Z")
try("no range", R() + R"za" + S"" + "x", "x", "a")
try("bytes", R"\0\31" ^ 1 * (R"\128\255" ^ 0 / function(bytes) return bytes:byte(1, -1) end), "\0\1\200\255 ")
try("choice", P"ab" + "a" * P"c" + "a", "abc", "ac", "ad", "b")
try("no way back", (P"a" + "ab") * "c", "abc", "ac")
try("difference", (1 - P"*/") ^ 0 * "*/", "a*b*/c", "a*b")
try("set difference", R"az" - S"xy", "x", "z")
try("at least", P"a" ^ 2, "a", "aa", "aaa")
try("at most", P"a" ^ -2, "", "a", "aaa")
try("optional in optional", (P"a" ^ -1) ^ -3 * "b", "aab", "b")
try("ahead", #P"ab" * 1 * Cp(), "ab", "ac")
try("not ahead", -P"ab" * 1, "ab", "ac")
try("ahead captures nothing", #C"a" * Cp(), "a")
try("behind", 2 * B"ab" * -B"b" + 2 * B(P"a" * S"bc") * Cp(), "ab", "ac", "ad")
try("behind the start", B"a" * 1, "a")
try("operands", "a" * P"b" - "x" + { P"c" } + (function(_, at) return at + 1 end) * P"d", "ab", "c", "dd")
local pattern = P"a"
show("values", pattern:match("a"), P(pattern) == pattern, P"a" == pattern, lpeg.type(pattern), lpeg.type("a"), type(pattern), _G.lpeg == lpeg)
show("init", lpeg.match(Cp(), "abc", 2), lpeg.match(Cp(), "abc", -1), lpeg.match(Cp(), "abc", -9), lpeg.match(Cp(), "abc", 9), lpeg.match(B"a" * 1, "abc", 2))

local classes = {}
lpeg.locale(classes)
for _, name in ipairs({ "alnum", "alpha", "cntrl", "digit", "graph", "lower", "print", "punct", "space", "upper", "xdigit" }) do
    local count, sum = 0, 0
    for code = 0, 255 do
        if lpeg.match(classes[name], string.char(code)) then
            count, sum = count + 1, sum + code
        end
    end
    show(name, count, sum)
end

-- Captures

local function joined(...)
    return "<" .. list(...) .. ">"
end

try("simple", C(C(1) * C(1)) * C"", "abc")
try("constants", Cc(nil, 1, nil) * Cc() * Cc("x"), "")
try("only constants of nothing", 1 * Cc(), "a")
try("position", Cp() * 1 * Cp(), "a")
show("extra arguments", lpeg.match(Carg(2) * Carg(1), "", 1, "a", nil))
try("without the argument", Carg(1), "")
try("kept only from what matches", C(1) * C"x" + C(1) * C(1), "ab")
try("function", C(1) * P(1) / joined * (P(1) / joined) * (P(1) / function() end), "abcd")
try("function of a group", Cg(1, "name") / joined * (Cg(1) * Cg(1) / joined), "abc")
try("table", P(1) / { a = 5, b = false }, "a", "b", "c")
try("table by the first value", Cc(2, 1) / { "one", "two" }, "")
try("table with an index", P(1) / setmetatable({}, { __index = function(_, key) return key:rep(3) end }), "a")
try("number", C(1) * C(1) / 2 * (C(1) / 0) * Cp(), "abc")
try("no such number", C(1) / 2, "a")
try("string", C(C(1) * C(1)) * C(1) * Cc(1.5, 2) / "%0 %1 %2 %3 %4 %5 %% %x", "abc")
try("string of groups", Cg(C(1) * C(1)) * C(1) / "%1%2", "abc")
try("string without the capture", P(1) / "%1", "a")
try("string of a table", Ct"" / "%1", "a")
try("string of no value", Cg(1, "name") / "%1", "a")
try("list", Ct(C(1) * Cc(nil) * Cg(C(1) * C(1)) * Cg(C(1) * C(1), "name") * Cg(1, 7) * C(Cg(1, "inner"))), "abcdefghi")
try("substitution", Cs((P"a" / "x" + P"b" / { b = "" } + P"c" / 0 + P"d" / function(c) return c .. c, 1 end + Cc(1.5) * "e" + 1) ^ 0), "abcdef")
try("substitution of groups", Cs(Cg(C(1) * C(1)) * 1 * Cg(1, "name") * Cs(1 * (P(1) / "!"))), "abcdef")
try("substitution by a table", Cs(Ct(1)), "a")
try("fold", Cf(Cc(1, 2) * Cc(3, 4) * Cc() * Cg(1, "name") * (P(1) / 0) * C(C(1)), joined), "abc")
try("fold of nothing", Cf(P(1) / 0, joined), "a")
try("back", Cg(C(1) * C(1), "x") * Cg(1, "y") * Cb"x" * Cb"y", "abc")
try("back to the last", Cg(1, "x") * Cg(1, "x") * Cb"x", "ab")
try("back from within", Cg(1, "x") * Cg(C(1) * Cb"x", "x") * Ct(Cb"x" * Cg(1, "x") * Cb"x"), "abc")
try("not back into another", Ct(Cg(1, "x")) * Cb"x", "a")
try("back to a number", Cg(1, 1) * Cb"1", "a")

-- At match time

try("arguments", Cmt(C(1) * C(1), function(...) return true, ... end), "abc")
try("arguments without captures", Cmt(2, function(...) return true, ... end), "abc")
try("refusal", Cmt(1, function(_, _, c) return c == "a" end) + Cmt(1, function() end) + C(1), "a", "b")
try("position", Cmt(1, function(_, at) return at + 1, "x" end) * Cp(), "abc", "ab", "a")
try("position before", Cmt(2, function(_, at) return at - 1 end), "ab")
try("values", Ct(Cmt(1, function() return true, 1, nil, 3 end) * Cg(Cmt(1, function() return true, 4, 5 end), "name")), "ab")
try("values as one capture", Cf(Cc(0) * Cmt(1, function() return true, 1, 2 end) * Cmt(1, function() return true end), joined), "ab")
try("replacement", Cs(Cmt("", function(_, at) return at + 2, "x" end) * 1), "abc")
try("groups end there", Cmt(Cg(1, "x"), function() return true end) * Cb"x", "a")
try("errors", Cmt(1, function(_, _, c) error({ c }) end), "a")

local opening = "[" * Cg(P"=" ^ 0, "level") * "["
local closing = "]" * C(P"=" ^ 0) * "]"
local same = Cmt(closing * Cb"level", function(_, _, a, b) return a == b end)
try("long string", opening * C((P(1) - same) ^ 0) * closing / 1, "[==[a]]b]=]c]==]d", "[[]]", "[=[]]")

-- Grammars

local space = S" \t\n" ^ 0
local function token(pattern) return pattern * space end
local function binary(operand, operators)
    return Cf(operand * Cg(token(C(S(operators))) * operand) ^ 0, function(a, operator, b)
        return operator == "+" and a + b or operator == "-" and a - b or operator == "*" and a * b or a / b
    end)
end
try("sums", space * P{ "sum",
    sum = binary(V"product", "+-"),
    product = binary(V"value", "*/"),
    value = token(R"09" ^ 1 / tonumber) + token"(" * V"sum" * token")",
} * -1, "2 * (3 + 4) - 10 / 5", "((1))", "1 +")
try("json", P{ "value",
    value = token(V"list" + V"map" + V"text" + R"09" ^ 1 / tonumber + P"true" * Cc(true) + P"false" * Cc(false)),
    text = '"' * Cs((P"\\n" / "\n" + P"\\" / "" * 1 + (1 - P'"')) ^ 0) * '"',
    list = Ct(token"[" * (V"value" * (token"," * V"value") ^ 0) ^ -1 * "]"),
    map = Cf(Ct"" * token"{" * (V"entry" * (token"," * V"entry") ^ 0) ^ -1 * "}", rawset),
    entry = Cg(token(V"text") * token":" * V"value"),
} * -1, '{ "a": [1, 2, [], {}], "b\\"": true, "": {"c": "\\n"} }', "[1, 2")
try("as many", P{ "S", S = "a" * V"B" + "b" * V"A" + "", A = "a" * V"S" + "b" * V"A" * V"A", B = "b" * V"S" + "a" * V"B" * V"B" } * -1, "abbaab", "abb")
try("first rule by number", P{ 2, V(3) * V(3), C(1) }, "ab")
try("grammar in a grammar", P{ P{ V"x", x = C"b" } * V"x", x = C"a" }, "ba")
try("far away", P{ P"x" + 1 * V(1) }, ("a"):rep(100000) .. "x")
local letters = ("a"):rep(100000)
try("letter by letter", P{ "a" * V(1) + "" }, letters)
try("one or none", P{ "a" * V(1) ^ -1 }, letters)
try("one of two", P{ "a" * V(2) + "b", "a" * V(1) + "b" * V(1) + "c" }, letters .. "bc")
try("to come back to", P{ "a" * V(1) * "b" + "" }, letters)
try("in a capture", P{ C("a" * V(1)) + "" }, letters)
try("two or none", P{ "a" * V(1) ^ -2 }, letters)

local nested = P{ "(" * V(1) * ")" + "" }
try("deep", nested, ("("):rep(190) .. (")"):rep(190), ("("):rep(500) .. (")"):rep(500))
lpeg.setmaxstack(100000)
try("deeper", nested, ("("):rep(40000) .. (")"):rep(40000))

-- What cannot be built

build("loop of nothing", function() return (P"a" ^ -1) ^ 0 end)
build("loop of a function", function() return P(joined) ^ 1 end)
build("loop of a rule", function() return P{ "a" * V"x" ^ 0, x = P"a" ^ -2 } end)
build("loop in a capture", function() return P{ "a" * C(V"x" * V"x") ^ 0, x = -P"a" } end)
build("no loop", function() return P{ "a" * V"x" ^ -1, x = P"" } end)
build("loop in a rule without a caller", function() return P{ P"", x = V(1) ^ 0 } end)
build("left recursion", function() return P{ V(1) * "a" + "b" } end)
build("left recursion behind nothing", function() return P{ "s", s = P"a" ^ 0 * -V"t" * "a", t = #P"b" * C(V"s") } end)
build("recursion", function() return P{ "s", s = P"a" ^ 1 * V"s" + "b" } end)
build("undefined rule", function() return P{ "s", s = P"a" * V"t" } end)
build("rule without a grammar", function() return lpeg.match(V"t", "") end)
build("rule of text", function() return P{ P"a", s = "a" } end)
build("no first rule", function() return P{ "s", t = P"a" } end)
build("range of three", function() return R"abc" end)
build("behind a loop", function() return B(P"a" ^ 0) end)
build("division by truth", function() return P"a" / true end)
