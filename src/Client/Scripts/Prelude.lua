-- Makes the interpreter what scripts know: Lua 5.1 with the client behind it.
return function(read, log, find)
    _LuaScriptMgr = 0
    unpack = table.unpack

    function loadstring(text, name)
        return load(text, name or text)
    end

    function print(...)
        local words = {}
        for i = 1, select("#", ...) do
            words[i] = tostring((select(i, ...)))
        end
        log(table.concat(words, "\t"))
    end

    function traceback(message)
        return debug.traceback(message, 1)
    end

    -- A function has its globals in an upvalue; it has none when it uses no globals.
    local function environment(f)
        if type(f) ~= "function" then
            f = debug.getinfo((f or 1) + 2, "f").func
        end
        for i = 1, math.huge do
            local name = debug.getupvalue(f, i)
            if name == "_ENV" or not name then
                return f, name and i
            end
        end
    end

    function getfenv(f)
        local found, i = environment(f)
        if not i then
            return _G
        end
        local _, globals = debug.getupvalue(found, i)
        return globals
    end

    function setfenv(f, globals)
        local found, i = environment(f)
        if i then
            debug.upvaluejoin(found, i, function() return globals end, 1)
        end
        return found
    end

    function loadfile(name)
        return load(read(name), "@" .. name)
    end

    function dofile(name)
        return assert(loadfile(name))()
    end

    package.loaders = {
        function(module)
            local name = module:gsub("%.[lL][uU][aA]$", ""):gsub("%.", "/") .. ".lua"
            return assert(loadfile(name))
        end,
        function(module)
            return package.preload[module]
        end,
    }

    function require(module)
        local loaded = package.loaded
        if loaded[module] ~= nil then
            return loaded[module]
        end
        for _, search in ipairs(package.loaders) do
            local loader = search(module)
            if type(loader) == "function" then
                local result = loader(module)
                if result ~= nil then
                    loaded[module] = result
                elseif loaded[module] == nil then
                    loaded[module] = true
                end
                return loaded[module]
            end
        end
        error("module '" .. module .. "' not found", 2)
    end

    -- A class of the client, also as a global of its name: import "UIManager", import "vesk.proto.msg.RoleInfo".
    local imported = {}
    function import(name)
        local class = imported[name] or find(name)
        if not class then
            error("import: the client has no class " .. tostring(name), 2)
        end
        imported[name] = class
        _G[name:match("[^.]+$")] = class
        return class
    end
end
