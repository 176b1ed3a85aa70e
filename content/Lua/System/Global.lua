-- Values that scripts and the client hand each other. The client makes them with New and reads them with Get.

Layer = {}

-- A kind of value with these parts: Vector3.New(1, 2, 3).x
local function kind(name, ...)
    local parts = { ... }
    local class = {}
    class.__index = class
    function class.New(...)
        local value, given = setmetatable({}, class), { ... }
        for i, part in ipairs(parts) do
            value[part] = given[i] or 0
        end
        return value
    end
    function class.Get(value)
        local all = {}
        for i, part in ipairs(parts) do
            all[i] = value[part]
        end
        return unpack(all, 1, #parts)
    end
    function class.__eq(a, b)
        for _, part in ipairs(parts) do
            if a[part] ~= b[part] then
                return false
            end
        end
        return true
    end
    function class.__tostring(value)
        local all = { class.Get(value) }
        for i = 1, #all do
            all[i] = tostring(all[i])
        end
        return name .. "(" .. table.concat(all, ", ") .. ")"
    end
    return class, parts
end

-- Vectors can be added, scaled and so on as well.
local function vector(name, ...)
    local class, parts = kind(name, ...)
    local function each(change)
        return function(a, b)
            local result = class.New()
            for _, part in ipairs(parts) do
                result[part] = change(type(a) == "table" and a[part] or a, type(b) == "table" and b[part] or b)
            end
            return result
        end
    end
    class.__add = each(function(a, b) return a + b end)
    class.__sub = each(function(a, b) return a - b end)
    class.__mul = each(function(a, b) return a * b end)
    class.__div = each(function(a, b) return a / b end)
    class.__unm = each(function(a) return -a end)
    return class
end

Vector2 = vector("Vector2", "x", "y")
Vector3 = vector("Vector3", "x", "y", "z")
Vector4 = vector("Vector4", "x", "y", "z", "w")
Quaternion = kind("Quaternion", "x", "y", "z", "w")
Color = kind("Color", "r", "g", "b", "a")
Ray = kind("Ray", "origin", "direction")
Bounds = kind("Bounds", "center", "size")
Touch = kind("Touch", "fingerId", "position", "phase", "pressure")
Raycast = kind("Raycast", "collider", "distance", "normal", "point")

Time = { fixedDeltaTime = 0.02 }

function Time:SetFixedDelta(seconds)
    self.fixedDeltaTime = seconds
end
