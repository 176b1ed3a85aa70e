namespace Courtlark.Client.Tests.View;
